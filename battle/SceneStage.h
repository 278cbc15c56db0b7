#pragma once
#include "battle/KqRandom.h"
#include "battle/Kq_Point_.h"
#include "xml/XmlRow.h"

class CBaseBuilding;
class CBaseObject;
struct T_BuildInfo;

// The cell grid of a battle map. The 64-bit numbers have 16 binary places.
struct CBaseAreaInfo {
    i16 cellWidth = xml("CellWidth"), cellHeight = xml("CellHeight");  // map units
    i16 width = xml("CellX"), height = xml("CellY");                   // cells
    i16 positionX = xml("PositionX"), positionY = xml("PositionY");
    i64 middleX = width * 32768, middleY = height * 32768;  // the grid's middle, in cells
    i64 originX = positionX * 65536 - cellWidth * middleY;  // the grid's left corner on the map
    i64 originY = positionY * 65536 + cellHeight * middleX;

    i64 halfWidth() const { return cellWidth * 32768; }  // of a cell
    i64 halfHeight() const { return cellHeight * 32768; }
};

// The place of a battle: its cells, its map places, and its random numbers. Every draw counts, so their order is part
// of the rules. A point with negative coordinates is outside and stands for the nearest point inside.
class SceneStage : public KqRandom {
  public:
    static constexpr Kq_Point_ NoCell{-1, -1};

    void SetAreaInfo(const CBaseAreaInfo* area) { m_area = area; }
    const CBaseAreaInfo* GetAreaInfo() const { return m_area; }

    Kq_Point_ GetMapPositionByCell(int x, int y, bool centre) const;  // false: the cell's top corner
    Kq_Point_ GetCellPosition(int x, int y, bool clamp = false) const;
    Kq_Point_ GetCellPosition(Kq_Point_ place) const { return GetCellPosition(place.x, place.y); }
    Kq_Point_ GetRandomPositionByCell(int x, int y);

    Kq_Point_ GetRandomCellByNode(int x, int y, const T_BuildInfo* building);  // a cell beside the building
    Kq_Point_ GetRandomCellByNode(const CBaseBuilding* building);
    Kq_Point_ GetRandomPositionByNode(const CBaseBuilding* building);
    static Kq_Point_ GetRandomCell(int index, int width, int x, int y);

    // ---- of objects
    Kq_Point_ GetNodeCellPostion(const CBaseObject* object) const;  // a building's first cell
    Kq_Point_ GetNodePosition(const CBaseObject* object) const;     // on the map
    Kq_Point_ GetNodeCenterCell(const CBaseObject* object) const;
    static Kq_Point_ GetNodeCell(Kq_Point_ from, const CBaseObject* object);  // the building's cell nearest to `from`
    Kq_Point_ GetNodePos(Kq_Point_ from, const CBaseObject* object);          // a cell of its border, near `from`

  private:
    const CBaseAreaInfo* m_area = nullptr;
};
