#pragma once
#include "battle/Kq_Point_.h"

class CBaseBuilding;
class CBaseObject;
struct T_BuildInfo;

// The random numbers of everything that must come out the same on every device.
class KqRandom {
  public:
    void randomize(u32 seed) { m_state = seed; }
    int randGet(int n);  // from 0 to n - 1
    u32 next();          // the whole state after one step

  private:
    u32 m_state = 0;
};

// The cell grid of a battle map. The 64-bit numbers have 16 binary places.
struct CBaseAreaInfo {
    i16 id = 0, isLoaded = 0;
    i16 cellWidth = 0, cellHeight = 0;  // map units
    i16 width = 0, height = 0;          // cells
    i16 positionX = 0, positionY = 0;
    i64 originX = 0, originY = 0;       // of the cells
    i64 mapX = 0, mapY = 0;             // where the grid begins on the map
    i64 halfWidth = 0, halfHeight = 0;  // of a cell
    i64 quarterX = 0, quarterY = 0;     // between the places inside a cell
};

// Where a battle takes place: its cells, its map places, and its random numbers. Every draw counts, so their order is
// part of the rules. A point of negative coordinates is outside and stands for the nearest one inside.
class SceneStage : public KqRandom {
  public:
    static constexpr Kq_Point_ NoCell{-1, -1};

    void SetAreaInfo(const CBaseAreaInfo* area) { m_area = area; }
    const CBaseAreaInfo* GetAreaInfo() const { return m_area; }

    Kq_Point_ GetMapPositionByCell(int x, int y, bool centre) const;  // otherwise the cell's top corner
    Kq_Point_ GetCellPosition(int x, int y, bool clamp = false) const;
    Kq_Point_ GetRandomPositionByCell(int x, int y);

    Kq_Point_ GetRandomCellByNode(int x, int y, const T_BuildInfo* building);  // beside it
    Kq_Point_ GetRandomCellByNode(const CBaseBuilding* building);
    Kq_Point_ GetRandomPositionByNode(const CBaseBuilding* building);
    static Kq_Point_ GetRandomCell(int index, int width, int x, int y);

    Kq_Point_ GetNodeCellPostion(const CBaseObject* object) const;  // of a building its first cell
    Kq_Point_ GetNodePosition(const CBaseObject* object) const;     // on the map
    Kq_Point_ GetNodeCenterCell(const CBaseObject* object) const;
    static Kq_Point_ GetNodeCell(Kq_Point_ from, const CBaseObject* object);  // its nearest cell
    Kq_Point_ GetNodePos(Kq_Point_ from, const CBaseObject* object);          // one near that, at its border

  private:
    const CBaseAreaInfo* m_area = nullptr;
};
