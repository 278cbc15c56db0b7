#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Shows one node through another.
class MaskNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("MaskNode::Play"); }
};
