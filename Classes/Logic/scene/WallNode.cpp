/*
 * Groups a straight line of walls into one map node. The constructor sorts the walls, makes them
 * children and lays them out along X or Y. Rotate changes the order, the centre's index, the
 * group's cell and its base together, but leaves the walls' own cells alone until ResetWallPostion
 * writes them. Entering the map saves the line, the order and the centre, from which Revert
 * restores them.
 */
#include "Classes/Logic/scene/WallNode.h"

static constexpr int WallSize = 2;  // cells

enum E_WallPicture { Wall_First = 0, Wall_AlongY = 2, Wall_AlongX = 3 };

WallNode::WallNode(const AreaInfo& area, const std::vector<INode*>& walls, INode* center)
    : m_area(area), m_walls(walls.begin(), walls.end()) {
    // In a straight line one coordinate is the same for all walls, so the sum sorts by the other:
    // (10,8), (10,4), (10,6) have the sums 18, 14, 16 and end up as 4, 6, 8.
    std::ranges::sort(m_walls, {}, [](INode* wall) { return wall->cellX + wall->cellY; });
    // `center` has to be one of the walls. Otherwise the index would equal the number of walls, a
    // place past the line's end.
    m_center = static_cast<int>(std::find(m_walls.begin(), m_walls.end(), center) - m_walls.begin());
    // A single wall has no direction and counts as lying along X.
    m_alongY = m_walls.size() > 1 && m_walls[0]->cellX == m_walls[1]->cellX;

    // Needs at least one wall.
    const NodeInfo* wall = m_walls[0]->GetNodeInfo();
    m_info.nodeId = -1;
    m_info.type = 2;
    m_info.offsetX = wall->offsetX;
    m_info.offsetY = wall->offsetY;
    SetNode(&m_info);
    _setLine({m_walls[0]->cellX, m_walls[0]->cellY, m_alongY});
    for (INode* node : m_walls) {
        node->setScale(1);  // because the group already has the map's scale
        addChild(node);
    }
    _layOut();
}

engine::Point WallNode::_offset(int cellsX, int cellsY) const {
    return {m_area.halfCellWidth() * (cellsX - cellsY), -m_area.halfCellHeight() * (cellsX + cellsY)};
}

void WallNode::_setLine(const Line& line) {
    cellX = line.cellX;
    cellY = line.cellY;
    m_alongY = line.alongY;
    const int length = WallSize * static_cast<int>(m_walls.size());
    // Three walls along Y give a base of 2 by 6 cells, along X one of 6 by 2.
    m_info.setBase(m_alongY ? WallSize : length, m_alongY ? length : WallSize, 0);
}

void WallNode::_layOut() {
    for (int i = 0; i < static_cast<int>(m_walls.size()); ++i) {
        const int along = WallSize * i;
        // The children's positions are multiplied by the group's scale, so the distance on the map
        // is divided by it first.
        m_walls[i]->setPosition(_offset(m_alongY ? 0 : along, m_alongY ? along : 0) / getScale());
        m_walls[i]->setZ(i);
    }
}

void WallNode::Rotate() {
    // The last wall along one direction becomes the first along the other, so that the line always turns the same way.
    const int before = WallSize * m_center;
    if (!m_alongY) {
        std::ranges::reverse(m_walls);
        m_center = static_cast<int>(m_walls.size()) - 1 - m_center;
    }
    const int after = WallSize * m_center;
    // The centre wall keeps its cell. With three walls along X from (10,10) and centre 0, the
    // reversal makes the centre 2, so before is 0 and after is 4. The line then starts at (10,6)
    // along Y, and its wall 2 stands at (10,10) again.
    const Line turned =
        m_alongY ? Line{cellX - after, cellY + before, false} : Line{cellX + before, cellY - after, true};
    // Must come before _setLine, which overwrites the cell that the shift is measured from.
    setPosition(getPosition() + _offset(turned.cellX - cellX, turned.cellY - cellY));
    _setLine(turned);
    _layOut();
    for (const auto& wall : m_walls) wall->Play(wall == m_walls[0] ? Wall_First : m_alongY ? Wall_AlongY : Wall_AlongX);
}

void WallNode::ResetWallPostion() {
    for (int i = 0; i < static_cast<int>(m_walls.size()); ++i) {
        m_walls[i]->cellX = cellX + (m_alongY ? 0 : WallSize * i);
        m_walls[i]->cellY = cellY + (m_alongY ? WallSize * i : 0);
    }
}

void WallNode::onEnter() {
    MixNode::onEnter();
    m_saved = {{cellX, cellY, m_alongY}, m_walls, m_center};
}

void WallNode::Revert() {
    m_walls = m_saved.walls;
    m_center = m_saved.center;
    _setLine(m_saved.line);
    _layOut();
}
