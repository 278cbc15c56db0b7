#pragma once
#include "engine/Node.h"
#include "map/MapInfo.h"

// The lines of an area's cells, for developers. Put it on the map's content node.
class AreaNode_test : public engine::Node {
  public:
    void SetAreaInfo(const AreaInfo& area);
    void draw(engine::Renderer& renderer) override;

  private:
    AreaInfo m_area;
};
