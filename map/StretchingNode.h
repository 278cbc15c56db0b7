#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// A picture that stretches to its target.
class StretchingNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("StretchingNode::Play"); }
};
