#pragma once
#include "engine/Geometry.h"

// Where bubbles and marks stand above nodes that are put together from others: how far from the usual place.
class NodePointMgr {
  public:
    static NodePointMgr* GetInstance();
    engine::Point GetTipPoint(int nodeId) const;

  private:
    NodePointMgr();
    std::map<int, engine::Point> m_points;
};
