#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Throws drops up.
class FountainNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("FountainNode::Play"); }
};
