#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Puffs smoke.
class ChimneyNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("ChimneyNode::Play"); }
};
