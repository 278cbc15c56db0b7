#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Scatters copies of a node.
class MixActionNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("MixActionNode::Play"); }
};
