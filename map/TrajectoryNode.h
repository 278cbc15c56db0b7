#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// Draws the way that a shot takes.
class TrajectoryNode : public INode {
  public:
    void PlayWidthRadius(float, float, bool) { Unbuilt("TrajectoryNode::PlayWidthRadius"); }
    void PlayWidthRect(float, float, float, bool) { Unbuilt("TrajectoryNode::PlayWidthRect"); }

  protected:
    void _Play(int, float, bool, float) override { Unbuilt("TrajectoryNode::Play"); }
};
