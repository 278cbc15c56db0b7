/*
 * Divides the world map into squares of 10 by 10 cells and regularly asks the server for news
 * about those around the middle of the view. Each question carries the stamps of the squares, and
 * Answer gives all squares asked about the stamp of the reply. m_asked points into m_areas; a
 * std::map keeps such pointers valid while it grows, but Reset has to empty both together.
 */
#include "Classes/Logic/GuildWar/GVGRegion.h"

#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"

constexpr int Side = 10;

void GVGRegion::Reset() {
    constexpr float Interval = 5;
    m_areas.clear();
    m_asked.clear();
    m_timer.Startup(Interval);
}

const WorldGrid& GVGRegion::GetGrid() { return Player_GVG::m_pThis->IsGVGThorns() ? NationsGrid : AllianceGrid; }

GVGArea* GVGRegion::GetArea(int id) {
    const WorldGrid& grid = GetGrid();
    if (!grid.has(id)) return nullptr;
    const auto middle = [&](int at) {
        // Cell 23 belongs to the middle 20 + 5 = 25. On a map 103 cells wide, 101 would give 105,
        // which is outside, so 103 - 5 = 98 is used.
        const int centre = at / Side * Side + Side / 2;
        return centre > grid.size ? grid.size - Side / 2 : centre;
    };
    const WorldGrid::Cell at = grid.cell(id);
    const int centre = grid.id({middle(at.x), middle(at.y)});
    GVGArea& area = m_areas[centre];
    area.centre = u32(centre);
    return &area;
}

std::vector<GVGArea*> GVGRegion::GetNinePalaceArea(int id) {
    const WorldGrid& grid = GetGrid();
    std::vector<GVGArea*> areas;
    if (GVGArea* own = GetArea(id)) areas.push_back(own);
    const WorldGrid::Cell at = grid.cell(id);
    const auto isIn = [&](int at) { return at >= 0 && at <= grid.last(); };  // 0 stands for the first cell
    // Near the edge two neighbours can fall into the same square, so each is added only once.
    for (int x : {at.x - Side, at.x, at.x + Side})
        for (int y : {at.y - Side, at.y, at.y + Side})
            if (!areas.empty() && isIn(x) && isIn(y))
                if (GVGArea* area = GetArea(GetMapCellID(x, y)); !std::ranges::count(areas, area))
                    areas.push_back(area);
    return areas;
}

void GVGRegion::RequestMapLotInfo() {
    m_asked.clear();
    const BattlePalacesBaseScene* scene = GetGVGPlayer()->GetWorldScene();
    if (!scene) return;
    m_asked = GetNinePalaceArea(scene->GetCentreFloor());
    std::vector<MsgGVGAreaInfo> areas;
    for (const GVGArea* area : m_asked) areas.push_back({area->centre, area->stamp});
    if (!areas.empty())
        RequestGVGMapInfo(areas, GetGVGPlayer()->GetRefreshCampTime(), Player_GVG::m_pThis->GetGVGType());
}

void GVGRegion::Update(float seconds) {
    if (m_timer.ToNextTime(seconds)) RequestMapLotInfo();
}

void GVGRegion::Answer(u32 stamp) {
    for (GVGArea* area : m_asked) area->stamp = stamp;
    m_asked.clear();
}
