#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Draws the way that a shot takes.
class TrajectoryNode : public INode {
  protected:
    void _Play(int, float, bool, float) override { Unbuilt("TrajectoryNode::Play"); }
};
