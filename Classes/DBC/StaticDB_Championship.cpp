/*
 * Fills all its statics from a single file: the root gives the daily limits, prices, chips and
 * map, and its child groups give the tiers and the camps by season. Every getter goes through the
 * same loader, directly or by way of another getter.
 */
#include "Classes/DBC/StaticDB_Championship.h"

#include "Classes/DBC/Table.h"

static u8 s_battles = 0;
static std::vector<i32> s_prices;  // the price of the first purchase comes first
static ChampionshipChips s_chips;
static ChampionshipMap s_map;
static Table<&ChampionshipSegment::Points> s_segments;
static std::map<int, std::vector<i32>> s_camps;  // by season

static DataFile _loadChampionshipHeroInfo("kq_data/KingDuel.xml", [](XmlRow root) {
    enum { Segments = 1, Camps = 2 };
    s_battles = root("BattleNum");
    s_prices = root("NumPrice").pieces();
    // Uses the first and third numbers of HeroChip and passes over the second.
    s_chips = {root("HeroChip")[0], root("HeroChip")[2]};
    s_map = Read<ChampionshipMap>(root);
    for (XmlRow group : root) {
        const int type = group("TypeID");
        if (type == Segments) s_segments.read(group);
        // Groups of other types are ignored.
        if (type != Camps) continue;
        for (XmlRow row : group) s_camps[row("SeasonOrder")] = row("CampType").pieces();
    }
});

u8 StaticDB::GetChampionshipBattles() { return _loadChampionshipHeroInfo(s_battles); }
size_t StaticDB::GetChampionshipPurchases() { return _loadChampionshipHeroInfo(s_prices).size(); }
ChampionshipChips StaticDB::GetChampionshipChips() { return _loadChampionshipHeroInfo(s_chips); }
const ChampionshipMap& StaticDB::GetChampionshipMapItem() { return _loadChampionshipHeroInfo(s_map); }

i32 StaticDB::GetBuyCashNum(int left) {
    const std::vector<i32>& prices = _loadChampionshipHeroInfo(s_prices);
    // Counts from the end, since left falls with each purchase. With prices 50, 100, 200, left 3
    // costs 50 and left 1 costs 200; 0 or 4 gives 0.
    return left < 1 || size_t(left) > prices.size() ? 0 : prices[prices.size() - size_t(left)];
}

const ChampionshipSegment* StaticDB::GetChampionshipSegmentItem(u32 points) {
    const auto& segments = _loadChampionshipHeroInfo(s_segments);
    // The table's keys have 16 bits. Without this check 65536 would wrap to 0 and find the tier
    // for 0 points.
    return points > UINT16_MAX ? nullptr : segments[u16(points)];
}

const std::vector<i32>* StaticDB::GetChampCampType(int season) {
    return Find(_loadChampionshipHeroInfo(s_camps), season);
}

bool StaticDB::HeroCampIsInChampCampType(int season, int camp) {
    const std::vector<i32>* camps = GetChampCampType(season);
    return camps && std::ranges::count(*camps, camp);
}
