#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Flies with a tail.
class CometNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("CometNode::Play"); }
};
