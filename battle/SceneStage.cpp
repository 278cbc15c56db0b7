/*
 * Converts between grid cells and map places on a diamond-shaped grid, and picks cells and places
 * for objects, partly at random. Sums run with 16 binary places, and toPoint cuts them to whole
 * numbers at the end. The conversions need the area given to SetAreaInfo; without one they return
 * a zero point or NoCell. An added, dropped or moved draw shifts the random numbers that follow.
 */
#include "battle/SceneStage.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "battle/CBaseBuilding.h"
#include "battle/FixedMath.h"

using namespace fixedmath;

// ---- cells and map places

static Kq_Point_ toPoint(i64 x, i64 y) { return {i16(x >> 16), i16(y >> 16)}; }

// One column more moves half a cell right and down, one row more half a cell left and down. With
// cells of 64 by 32, a 10 by 10 grid and position 0, the origin is (-320, 160), and cell (0, 0)
// has its top corner at (0, 160) and its centre at (0, 144).
Kq_Point_ SceneStage::GetMapPositionByCell(int cellX, int cellY, bool centre) const {
    if (!m_area) return {};
    const CBaseAreaInfo& area = *m_area;
    const i64 right = area.middleX + fromInt(std::abs(cellX)), up = fromInt(std::abs(cellY)) - area.middleY;
    const i64 x = area.originX + rounded(area.halfWidth() * (right - up));
    const i64 y = area.originY - rounded(area.halfHeight() * (right + up)) - (centre ? area.halfHeight() : 0);
    return cellX < 0 ? toPoint(-x, -y) : toPoint(x, y);
}

// Inverts GetMapPositionByCell: in a 10 by 10 grid of 64 by 32 cells at position 0, place (0, 144)
// gives u = 5 and v = 0.5, so x and y are 0.5 and the cell is (0, 0).
Kq_Point_ SceneStage::GetCellPosition(int placeX, int placeY, bool clamp) const {
    if (!m_area) return NoCell;
    const CBaseAreaInfo& area = *m_area;
    const i64 u = divide(fromInt(placeX) - area.originX, fromInt(area.cellWidth));
    const i64 v = divide(area.originY - fromInt(placeY), fromInt(area.cellHeight));
    const i64 x = u + v - area.middleX, y = area.middleY + v - u;
    if (x > 0 && x >> 16 < area.width && y > 0 && y >> 16 < area.height) return toPoint(x, y);
    if (!clamp) return NoCell;
    const auto inside = [](i64 value, int cells) { return std::clamp<i64>(value, 0, fromInt(std::max(cells - 1, 0))); };
    // The shift rounds down after the sign is turned, so 2.5 becomes -3; the cap at the last cell
    // keeps that within the grid.
    return toPoint(-inside(x, area.width), -inside(y, area.height));
}

// A cell has 16 places, 4 by 4.
Kq_Point_ SceneStage::GetRandomPositionByCell(int cellX, int cellY) {
    // Drawn before the area is checked, so that a stage without an area uses up as many numbers.
    // As a is below 4, a | 4 is a + 4: a = 3 and b = 0 give a place 3 steps right of the corner
    // and 4 below it.
    const int a = next() & 3, b = next() & 3;
    if (!m_area) return {};
    const i64 stepX = m_area->halfWidth() / 4, stepY = m_area->halfHeight() / 4;
    const Kq_Point_ corner = GetMapPositionByCell(std::abs(cellX), std::abs(cellY), false);
    const i64 x = fromInt(corner.x) - m_area->halfWidth() + ((a | 4) - b) * stepX;
    const i64 y = fromInt(corner.y) - (a + b + 1) * stepY;
    return cellX < 0 ? toPoint(-x, -y) : toPoint(x, y);
}

// ---- cells around buildings

Kq_Point_ SceneStage::GetRandomCell(int index, int width, int x, int y) {
    return width < 1 ? Kq_Point_{i16(x), i16(y)} : Kq_Point_{i16(x + index % width), i16(y + index / width)};
}

// Four strips of cells lie around the building. Each is as long as one side and the border together.
Kq_Point_ SceneStage::GetRandomCellByNode(int x, int y, const T_BuildInfo* building) {
    const int side = building ? building->Lattice1 : 1, border = building ? building->Lattice2 : 0;
    const int length = side + border;
    // With side 3 and border 1 each strip has 4 cells, and together they make the ring of 16
    // around the building. Without a border the index is 0, and two of the strips give (x, y)
    // itself.
    const int index = int(next() & 0x7fff) % std::max(length * border, 1);
    switch (next() & 3) {
        case 0:
            return GetRandomCell(index, length, x - border, y - border);
        case 1:
            return GetRandomCell(index, border, x + side, y - border);
        case 2:
            return GetRandomCell(index, length, x, y + side);
        default:
            return GetRandomCell(index, border, x - border, y);
    }
}

Kq_Point_ SceneStage::GetRandomCellByNode(const CBaseBuilding* building) {
    const Kq_Point_ cell = building->getPosition();
    return GetRandomCellByNode(cell.x, cell.y, building->buildInfo);
}

Kq_Point_ SceneStage::GetRandomPositionByNode(const CBaseBuilding* building) {
    const Kq_Point_ cell = GetRandomCellByNode(building);
    return GetRandomPositionByCell(cell.x, cell.y);
}

// ---- objects

Kq_Point_ SceneStage::GetNodeCellPostion(const CBaseObject* object) const {
    // A building's position is a cell, while that of other objects is a map place.
    return object->IsBuilding() ? object->getPosition() : GetCellPosition(object->getPosition());
}

Kq_Point_ SceneStage::GetNodePosition(const CBaseObject* object) const {
    const Kq_Point_ place = object->getPosition();
    return object->IsBuilding() ? GetMapPositionByCell(place.x, place.y, true) : place;
}

Kq_Point_ SceneStage::GetNodeCenterCell(const CBaseObject* object) const {
    const Kq_Point_ cell = GetNodeCellPostion(object);
    if (!object->IsBuilding()) return cell;
    const int half = object->GetNodeWidth() / 2;
    return {i16(cell.x + half), i16(cell.y + half)};
}

// Of several cells at the same distance, the one in the first column and row.
static Kq_Point_ nearestOffset(Kq_Point_ from, const CBaseObject* object) {
    const Kq_Point_ corner = object->getPosition();
    const int width = object->GetNodeWidth();
    // the nearest cell of a square lies straight across in each direction
    const auto across = [width](int distance) { return i16(std::clamp(distance, 0, std::max(width - 1, 0))); };
    return {across(from.x - corner.x), across(from.y - corner.y)};
}

Kq_Point_ SceneStage::GetNodeCell(Kq_Point_ from, const CBaseObject* object) {
    if (!object) return {};
    const Kq_Point_ corner = object->getPosition(), offset = nearestOffset(from, object);
    return {i16(corner.x + offset.x), i16(corner.y + offset.y)};
}

Kq_Point_ SceneStage::GetNodePos(Kq_Point_ from, const CBaseObject* object) {
    if (!object) return {};
    const int width = object->GetNodeWidth();
    const Kq_Point_ corner = object->getPosition(), nearest = nearestOffset(from, object);
    const auto isBorder = [width](int offset) { return offset == 0 || offset == width - 1; };
    // one of the cells up to three away along the border, each with a chance of a third
    const auto along = [&](int offset) {
        // Stops at the first hit, so lower offsets are likelier and the number of draws varies.
        for (int i = std::max(offset - 3, 0); i < width && i <= offset + 3; ++i)
            if (randGet(3) == 0) return i;
        return -1;
    };
    int x = nearest.x, y = nearest.y;
    // A corner lies on two borders, so x gets its turn if nothing is taken along y.
    const int beside = isBorder(x) ? along(y) : -1;
    if (beside >= 0) {
        y = beside;
    } else if (isBorder(y)) {
        const int other = along(x);
        if (other >= 0) x = other;
    }
    return {i16(corner.x + x), i16(corner.y + y)};
}
