#pragma once
#include "Classes/Logic/GuildWar/WorldGrid.h"
#include "Classes/Logic/Tools/CMyTimer.h"
#include "Classes/Logic/Tools/Single.h"

// A square of 10 by 10 cells, known by the one in its middle; the stamp is the server's, of what it last told of them.
struct GVGArea {
    u32 centre = 0, stamp = 0;
};

// The cells of the world that is played on, and what the server is asked of them: those around the middle of the view.
class GVGRegion {
  public:
    static inline Single<GVGRegion> m_pThis;
    GVGRegion() { Reset(); }
    void Reset();

    static const WorldGrid& GetGrid();
    static int GetMapCellID(int x, int y) { return GetGrid().id(GetGrid().clamped({x, y})); }
    static WorldGrid::Cell GetMapXY(int id) { return GetGrid().cell(id); }

    GVGArea* GetArea(int id);                         // null outside the map
    std::vector<GVGArea*> GetNinePalaceArea(int id);  // with its neighbours; its own comes first
    void RequestMapLotInfo();
    void Update(float seconds);
    void Answer(u32 stamp);  // for all that was asked

  private:
    std::map<int, GVGArea> m_areas;  // by centre
    std::vector<GVGArea*> m_asked;
    CMyTimer m_timer;
};
