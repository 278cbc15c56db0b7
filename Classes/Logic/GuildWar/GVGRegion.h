#pragma once
#include "Classes/Logic/GuildWar/WorldGrid.h"
#include "Classes/Logic/Tools/CMyTimer.h"
#include "Classes/Logic/Tools/Single.h"

// A square of 10 by 10 cells, known by its middle cell. The stamp is the server's, from its last news about the square.
struct GVGArea {
    u32 centre = 0, stamp = 0;
};

// The squares of the world, and which of them the client asks the server about: those around the middle of the view.
class GVGRegion {
  public:
    static inline Single<GVGRegion> m_pThis;
    GVGRegion() { Reset(); }
    void Reset();

    static const WorldGrid& GetGrid();
    static int GetMapCellID(int x, int y) { return GetGrid().id(GetGrid().clamped({x, y})); }
    static WorldGrid::Cell GetMapXY(int id) { return GetGrid().cell(id); }

    GVGArea* GetArea(int id);                         // null outside the map
    std::vector<GVGArea*> GetNinePalaceArea(int id);  // the square and its neighbours; the square itself comes first
    void RequestMapLotInfo();
    void Update(float seconds);
    void Answer(u32 stamp);  // the answer to all pending questions

  private:
    std::map<int, GVGArea> m_areas;  // by middle cell
    std::vector<GVGArea*> m_asked;
    CMyTimer m_timer;
};
