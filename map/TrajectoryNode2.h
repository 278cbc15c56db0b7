#pragma once
#include "map/CometNode3.h"

// A comet that goes round a rectangle; its head knows how it moves.
class TrajectoryNode2 : public CometNode3 {
  public:
    void PlayWidthRadius(float, float, bool) {}
    void PlayWidthRect(float, float width, float height, bool clockwise, int startCorner);

  private:
    bool PlayWidthRect_MoveEndCallback(INode*);
    void _sendOn();
    std::array<engine::Point, 4> m_corners;  // in the order of the way
    int m_corner = 0;
};
