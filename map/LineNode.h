#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// A chain of effects between two points.
class LineNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("LineNode::Play"); }
};
