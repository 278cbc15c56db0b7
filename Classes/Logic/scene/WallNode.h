#pragma once
#include "map/MapInfo.h"
#include "map/MixNode.h"

// A line of walls that moves and turns as one. Its cell is that of the first wall.
class WallNode : public MixNode {
  public:
    // `walls` may have any order; the group turns around `center`.
    WallNode(const AreaInfo& area, const std::vector<INode*>& walls, INode* center);

    const std::vector<engine::Ptr<INode>>& GetWallList() const { return m_walls; }
    void Rotate();
    void ResetWallPostion();  // moves the walls to the cells where the group stands
    void Revert();            // back to where the group entered the map
    void onEnter() override;

  private:
    struct Line {
        int cellX = 0, cellY = 0;
        bool alongY = false;
    };
    void _layOut();
    void _setLine(const Line& line);
    engine::Point _offset(int cellsX, int cellsY) const;  // on the map

    NodeInfo m_info;
    AreaInfo m_area;
    std::vector<engine::Ptr<INode>> m_walls;
    int m_center = 0;  // the centre wall's place in the line
    bool m_alongY = false;
    struct {
        Line line;
        std::vector<engine::Ptr<INode>> walls;
        int center;
    } m_saved;
};
