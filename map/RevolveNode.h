#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Turns around itself.
class RevolveNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("RevolveNode::Play"); }
};
