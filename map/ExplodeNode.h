#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Bursts into pieces.
class ExplodeNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("ExplodeNode::Play"); }
};
