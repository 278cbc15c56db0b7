#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// A shot.
class FlyerNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("FlyerNode::Play"); }
};
