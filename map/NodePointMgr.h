#pragma once
#include "engine/Geometry.h"

// The distance of bubbles and marks from their usual place, for nodes that are made of others.
class NodePointMgr {
  public:
    static NodePointMgr* GetInstance();
    engine::Point GetTipPoint(int nodeId) const;

  private:
    NodePointMgr();
    std::map<int, engine::Point> m_points;
};
