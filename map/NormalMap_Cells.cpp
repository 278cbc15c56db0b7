/*
 * Converts between points and the cells of diamond-shaped areas, and records which node takes up
 * which cells. m_cells holds a node under the key of each cell of its base, border included:
 * _addToCell enters them once CheckNodeBase finds them free, and RemoveNodeCell takes them out.
 * Both start from a key that SetNodeBaseInfo derives from cellX and cellY, so a node's old cells
 * have to be released before these fields change. Random places for walking nodes use the same
 * geometry.
 */
#include "map/GroundTiles.h"
#include "map/NormalMap.h"

using engine::Point;

// An unknown id adds an area with default values, so const methods can't use this.
AreaInfo& NormalMap::GetAreaInfo(int area) { return m_record.areas[area]; }

// The number of columns and rows, not the size of one cell.
engine::Size NormalMap::GetMapCellSize(int area) {
    const AreaInfo& info = GetAreaInfo(area);
    return engine::Size(info.cellsX, info.cellsY);
}

// ---- from points to cells and back

// parts: the number of smaller cells into which a cell's side is divided.
MapCell NormalMap::_cellAt(float x, float y, int parts, int clampTo) const {
    for (const auto& [id, area] : m_record.areas) {
        // Avoids a division by zero below.
        if (area.cellWidth / parts == 0 || area.cellHeight / parts == 0) continue;
        const float u = (x - area.originX()) / (area.cellWidth / parts);
        const float v = (area.originY() - y) / (area.cellHeight / parts);
        const float columns = area.cellsX * parts, rows = area.cellsY * parts;
        // With 40 by 40 cells of 64 by 32, a point 1440 right of the origin and 256 below it has u
        // 22.5 and v 8. That gives column 10.5 and row 5.5, so cell (10, 5).
        const float column = u + v - columns / 2, row = rows / 2 + v - u;
        if (column > 0 && column < columns && row > 0 && row < rows) return {id, {std::trunc(column), std::trunc(row)}};
        // Reached when the point is outside this area; areas that follow are then not tried.
        if (clampTo == id) {
            const auto clamp = [](float value, float count) { return std::trunc(std::clamp(value, 0.f, count - 1)); };
            return {id, {-clamp(column, columns), -clamp(row, rows)}};
        }
    }
    return {};
}

// A negative cell, as `clampTo` returns it, gives a negative point.
Point NormalMap::GetMapPositionByCell(int areaId, int x, int y, bool center) {
    const AreaInfo& area = GetAreaInfo(areaId);
    // The reverse of _cellAt. For cell (10, 5) of 40 by 40, with half sizes 32 and 16, e is 30 and
    // f is -15: the top corner lies 1440 right of the origin and 240 below it, the middle 16
    // lower.
    const float e = std::abs(x) + area.cellsX * 0.5f, f = (x < 0 ? -y : y) - area.cellsY * 0.5f;
    const Point point(area.halfCellWidth() * (e - f) + area.originX(),
                      area.originY() - area.halfCellHeight() * (e + f + (center ? 1 : 0)));
    return x < 0 ? -point : point;
}

NormalMap::Footprint NormalMap::GetMapPositionByBase(int areaId, int x, int y, const NodeInfo& info) {
    const Point corner = GetMapPositionByCell(areaId, x, y, false);
    const int height = GetAreaInfo(areaId).cellHeight;
    // Depth follows the line where the node meets the ground, not its picture, so the info's
    // offsets are left out. With a base, that line runs through the base's middle.
    const float ground = info.baseWidth ? corner.y - 0.5f * height * info.baseWidth : corner.y + height * info.road - 1;
    // Computed in 64 bits and clamped, because a cell far outside a large map could exceed an int.
    const i64 row = i64{m_height} - static_cast<int>(ground);
    const int depth = static_cast<int>(std::clamp(corner.x + float(m_width * row), -2e9f, 2e9f));
    return {corner + Point(info.offsetX, info.offsetY), depth};
}

// ---- nodes on cells

INode* NormalMap::GetNodeByCell(int key) const {
    // find() adds no entry for a free cell, as [] would.
    const auto found = m_cells.find(key);
    return found == m_cells.end() ? nullptr : found->second;
}

// The base starts road2 columns and road rows before the node's own cell. Call this after each
// change of cellX, cellY or cellLayer, or cellKey names the wrong cells.
void NormalMap::SetNodeBaseInfo(INode* node) {
    const NodeInfo* info = node->GetNodeInfo();
    node->baseX = node->cellX - (info ? info->road2 : 0);
    node->baseY = node->cellY - (info ? info->road : 0);
    node->cellKey = GetAreaInfo(node->cellLayer).key(node->baseX, node->baseY);
}

// Two cells along each border of the area stay free.
bool NormalMap::CheckNodeBase(const INode* node, int columns, int rows) const {
    const NodeInfo* info = node->GetNodeInfo();
    const int width = info ? info->outerWidth : 0, height = info ? info->outerHeight : 0;
    // With 40 columns and a width of 3, baseX can be 2 to 35.
    if (node->baseX <= 1 || node->baseX + width >= columns - 1) return false;
    if (node->baseY <= 1 || node->baseY + height >= rows - 1) return false;
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            // Relies on keys that rise by 1 along a row and by `columns` from row to row.
            const INode* other = GetNodeByCell(node->cellKey + columns * y + x);
            // The node's own cells don't block it, so it can be tested where it stands.
            if (other && other != node) return false;
        }
    }
    return true;
}

// Position, depth and cell fields are set before the check and stay set when it fails. With
// testOnly the node gets its base but claims no cells.
bool NormalMap::_addToCell(int areaId, int x, int y, INode* node, bool testOnly) {
    const NodeInfo* info = node->GetNodeInfo();
    if (!info || areaId < 0) return false;
    const Footprint place = GetMapPositionByBase(areaId, x, y, *info);
    node->setPosition(place.position);
    node->depth = place.depth;
    node->cellX = x;
    node->cellY = y;
    node->cellLayer = areaId;
    SetNodeBaseInfo(node);
    const AreaInfo& area = GetAreaInfo(areaId);
    if (!CheckNodeBase(node, area.cellsX, area.cellsY)) return false;
    AddNodeBase(node);
    if (testOnly) return true;
    for (int row = 0; row < info->outerHeight; ++row)
        for (int column = 0; column < info->outerWidth; ++column)
            m_cells[node->cellKey + row * area.cellsX + column] = node;
    return true;
}

// Area and key are parameters, so that cells can be released for a place other than the node's
// current one.
void NormalMap::RemoveNodeCell(INode* node, int area, int key) {
    const NodeInfo* info = node->GetNodeInfo();
    if (area < 0 || !info) return;
    const int columns = GetAreaInfo(area).cellsX;
    for (int row = 0; row < info->outerHeight; ++row) {
        for (int column = 0; column < info->outerWidth; ++column) {
            const auto cell = m_cells.find(key + row * columns + column);
            // Cells that another node holds stay untouched.
            if (cell != m_cells.end() && cell->second == node) m_cells.erase(cell);
        }
    }
}

// The old cells go first, while cellKey still names them. If the new place is refused, the node is
// left at that position without cells or base.
bool NormalMap::ReplaceNode(INode* node, int x, int y) {
    if (!node) return false;
    RemoveNodeCell(node, node->cellLayer, node->cellKey);
    RemoveNodeBase(node);
    if (!_addToCell(node->cellLayer, x, y, node, false)) return false;
    ReorderNode(node, node->depth);
    return true;
}

// Searches in growing rings around the cell.
Point NormalMap::GetNodeBaseCellXY(INode* node, int x, int y) {
    const AreaInfo& area = GetAreaInfo(node->cellLayer);
    const auto fits = [&](int atX, int atY) {
        node->cellX = atX;
        node->cellY = atY;
        SetNodeBaseInfo(node);
        return CheckNodeBase(node, area.cellsX, area.cellsY);
    };
    const auto found = [&] { return Point(node->cellX, node->cellY); };
    constexpr int Farthest = 99;
    const NodeInfo* info = node->GetNodeInfo();
    // Starts at a distance of the base's height, so nearer cells aren't tried. Each ring is tested
    // as two full rows, then two columns without the corners. A successful test leaves the node's
    // cell fields at the place found.
    for (int r = info ? info->outerHeight : 0; r <= Farthest; ++r) {
        for (int column = x - r; column <= x + r; ++column)
            if (fits(column, y + r) || fits(column, y - r)) return found();
        for (int row = y + r - 1; row > y - r; --row)
            if (fits(x - r, row) || fits(x + r, row)) return found();
    }
    // Nothing fits: puts the cell fields back to the requested cell.
    fits(x, y);
    return {-1, -1};
}

Point NormalMap::GetNodeCellPostion(INode* node) {
    if (node->cellLayer >= 0) return Point(node->cellX, node->cellY);
    const MoveState* move = node->moveState.get();
    // A jumping node counts as being where it will land.
    const Point at = move && move->jumpHeight > 0 ? Point(move->targetX, move->targetY) : node->getPosition();
    return GetCellPosition(at.x, at.y).cell;
}

bool NormalMap::NodesIsOverlapped(INode* node, INode* base) {
    // Looks only at the cell under the node's position; the border of `base` counts as part of it.
    const Point cell = GetCellPosition(node->getPositionX(), node->getPositionY()).cell;
    return GetNodeByCell(GetAreaInfo(base->cellLayer).key(cell.x, cell.y)) == base;
}

// ---- places for walking nodes

// The free border around a base consists of four strips.
Point NormalMap::GetRandomCellByNode(INode* node) {
    const NodeInfo* info = node->GetNodeInfo();
    const int road = info ? info->road2 : 0, length = info ? info->outerWidth - road : 0;
    const int x = node->baseX, y = node->baseY;
    if (road <= 0 || length <= 0) return Point(x, y);
    // The strips go round like a pinwheel, so none shares a corner with the next. With outerWidth
    // 8 and road 2 each is 6 by 2 cells; k = 7 in the first strip gives (x + 1, y + 1).
    const int k = rand() % (road * length);
    switch (rand() % 4) {
        case 0:
            return Point(x + k % length, y + k / length);
        case 1:
            return Point(x + length + k % road, y + k / road);
        case 2:
            return Point(x + road + k % length, y + length + k / length);
        default:
            return Point(x + k % road, y + road + k / road);
    }
}

Point NormalMap::GetRandomPositionByCell(int areaId, int x, int y) {
    const AreaInfo& area = GetAreaInfo(areaId);
    const Point corner = GetMapPositionByCell(areaId, std::abs(x), std::abs(y), false);
    const float stepX = area.cellWidth * 0.125f, stepY = area.cellHeight * 0.125f;
    // Picks the middle of one of the 16 small cells that GetCellPosition_16 distinguishes. a = 2
    // and b = -2 give the topmost, an eighth of the cell's height below the corner.
    const int a = rand() % 4 + 2, b = rand() % 4 - 2;
    const Point point(corner.x - area.halfCellWidth() + stepX * (a - b), corner.y - stepY * (a + b) - stepY);
    return x < 0 ? -point : point;
}

// For nodes that stand on cells, since cellLayer has to name an area.
Point NormalMap::GetRandomPositionByNode(INode* node) {
    const Point cell = GetRandomCellByNode(node);
    return GetRandomPositionByCell(node->cellLayer, cell.x, cell.y);
}
