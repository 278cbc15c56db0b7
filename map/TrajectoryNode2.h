#pragma once
#include "map/CometNode3.h"

// A comet that circles on a rectangle. Its head moves by itself.
class TrajectoryNode2 : public CometNode3 {
  public:
    void PlayWidthRadius(float, float, bool) {}
    void PlayWidthRect(float, float width, float height, bool clockwise, int startCorner);

  private:
    bool PlayWidthRect_MoveEndCallback(INode*);
    void _sendOn();
    std::array<engine::Point, 4> m_corners;  // in the order in which the comet passes them
    int m_corner = 0;
};
