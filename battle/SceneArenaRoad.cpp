/*
 * Loads the arena's roads and honour amounts from one XML table into static arrays and hands them
 * out. The getters reach these arrays through _loadRoad, so the table stays tied to its readers.
 */
#include "battle/SceneArenaRoad.h"

#include "Classes/DBC/Table.h"

static std::array<std::vector<Kq_Point_>, 3> s_roads;
static std::array<u8, 2> s_honour;

static DataFile _loadRoad("kq_data/ArenaRoad.xml", [](XmlRow root) {
    s_honour = {root("Losehonor"), root("Winhonor")};
    for (XmlRow road : root) {
        const size_t type = size_t(int(road("Type")));
        // A negative Type becomes a huge size_t, so this one check drops it too.
        if (type >= s_roads.size()) continue;
        for (XmlRow point : road) s_roads[type].push_back({point("PosX"), point("PosY")});
    }
});

const std::vector<Kq_Point_>& SceneArenaRoad::GetArenaRoad(u8 type) {
    return _loadRoad(s_roads)[type < s_roads.size() ? type : 0];
}

// Both sides share the roads. Each side leaves out the first three points on its way.
std::vector<Kq_Point_> SceneArenaRoad::GetWay(u8 site, u8 camp) {
    constexpr size_t Begun = 3;
    constexpr u8 Road = 15;
    std::vector<Kq_Point_> road = GetArenaRoad(site & Road);
    // Reversing comes before erasing, so each side loses the points at its own end.
    if (!camp) std::ranges::reverse(road);
    road.erase(road.begin(), road.begin() + i64(std::min(Begun, road.size())));
    return road;
}

u8 SceneArenaRoad::GetHonor(bool won) { return _loadRoad(s_honour)[won]; }
