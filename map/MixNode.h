#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Put together from other nodes.
class MixNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("MixNode::Play"); }
};
