#pragma once
#include "engine/Log.h"
#include "map/INode.h"

// A trajectory that fades from its start.
class TrajectoryNode2 : public INode {
  public:
    void PlayWidthRect(float, float, float, bool, int) { Unbuilt("TrajectoryNode2::PlayWidthRect"); }

  protected:
    void _Play(int, float, bool, float) override { Unbuilt("TrajectoryNode2::Play"); }
};
