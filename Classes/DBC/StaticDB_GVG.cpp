/*
 * Holds the data of the guild war world: floors, cities, rankings, rewards and tasks, and works
 * out from it how long a move takes and how much strength it costs. Four files feed the one object
 * behind m_pThis, which must exist before any of them is read. Reward and task lookups load their
 * file themselves, whereas the floor and move calculations use whatever floors and city settings
 * are already there, so those files have to be read beforehand.
 */
#include "Classes/DBC/StaticDB_GVG.h"

#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/DBC/TableCache.h"
#include "Classes/Logic/Player/PlayerBase.h"

constexpr char kCache[] = "kq_data/HugeWorld.data";
constexpr auto kLessMoveTime = T_NobilityTalentType(34);

static auto& world() { return StaticDB_GVG::m_pThis; }

// The map alone has a second reader: _loadGVGMap writes a binary cache, and _ReadGVGMapData takes
// the same data back from it.
static DataFile s_map(
    "kq_data/HugeWorld.xml", [](XmlRow root) { world()->_loadGVGMap(root); },
    [] { return world()->_ReadGVGMapData(); });
static DataFile s_cities("kq_data/City.xml", [](XmlRow root) { world()->_loadGVGCity(root); });
static DataFile s_rewards("kq_data/HugeWorldRewards.xml", [](XmlRow root) { world()->_loadGVGGift(root); });
static DataFile s_tasks("kq_data/MapTask.xml", [](XmlRow root) { world()->_loadGVGTask(root); });

std::vector<TypeResInfoBig> GVGRewards(XmlValue text) {
    std::vector<TypeResInfoBig> rewards;
    const XmlEntries entries = text.from(1);
    XmlNumbers entry;
    // An entry that doesn't have exactly three numbers becomes a blank reward, so the ones after
    // it keep their positions.
    for (const char* at = entries.text; entries.next(at, entry);)
        rewards.push_back(entry.count == 3 ? entry.as<TypeResInfoBig>() : TypeResInfoBig{});
    return rewards;
}

StaticDB_GVG::StaticDB_GVG() : StaticDB_GVG({&s_map, &s_cities, &s_rewards, &s_tasks, nullptr}) {}

bool StaticDB_GVG::InitData(int& step) { return DataFile::readNext(m_files, step); }

bool StaticDB_GVG::InitMapData() { return load(Map); }

void StaticDB_GVG::_loadGVGMap(XmlRow root) {
    m_map = Read<MapSettings>(root);
    for (XmlRow state : root) {
        const u32 id = state("StateID");
        // The array is indexed by StateID; states beyond its end get no key, but their floors are
        // still read.
        if (id < m_map.StateKeyID.size()) m_map.StateKeyID[id] = state("StateKeyID");
        m_floors.read(state);
    }
    // The settings and then the floors are written as raw bytes. Both types must stay plain data,
    // and a change to their fields or to this order changes the cache format that _ReadGVGMapData
    // expects.
    std::string data(AsBytes(m_map));
    for (const auto& [id, floor] : m_floors) data += AsBytes(floor);
    WriteCache(kCache, data);
}

bool StaticDB_GVG::_ReadGVGMapData() {
    const std::string data = ReadCache(kCache);
    ByteReader bytes(data);
    const auto map = bytes.take<MapSettings>();
    // Checked before m_map is assigned, so a cache too short for the settings leaves the object
    // untouched.
    if (bytes.isShort()) return false;
    m_map = map;
    while (bytes.left() >= sizeof(BattlePalacesFloorData)) m_floors.add(bytes.take<BattlePalacesFloorData>());
    return true;
}

void StaticDB_GVG::_loadGVGCity(XmlRow root) {
    m_city = Read<CitySettings>(root);
    m_cities.read(root);
}

void StaticDB_GVG::_loadGVGGift(XmlRow root) {
    m_ranks = Read<RankSettings>(root);
    for (XmlRow map : root) {
        auto rewards = Read<T_GVG_Huge_World_MapRank_Rewards>(map);
        for (XmlRow ranking : map) {
            const i32 type = ranking("RankingType");
            // A row without a MapId belongs to no map: its rankings 101 and 102 fill the two
            // shared point lists, and the row itself is not stored.
            if (rewards.MapId)
                rewards.rankings[type] = kids(ranking);
            else if (type == 101)
                m_points = kids(ranking);
            else if (type == 102)
                m_alliancePoints = kids(ranking);
        }
        // The rewards of each rank are kept in the reverse of their order in the file.
        for (auto& [type, ranks] : rewards.rankings)
            for (T_GVG_Huge_World_Rewards& rank : ranks) std::ranges::reverse(rank.TaskReward);
        if (rewards.MapId) m_rewards.push_back(std::move(rewards));
    }
}

void StaticDB_GVG::_loadGVGTask(XmlRow root) { m_tasks = kids(root); }

const char* StaticDB_GVG::GetResTypeIcon(GVG_RES_TYPE type) {
    switch (type) {
        case GVGRes_Food:
            return "ui/res/gvg/i_food.png";
        case GVGRes_Water:
            return "ui/res/gvg/i_water.png";
        case GVGRes_Stone:
            return "ui/res/gvg/i_stone.png";
        case GVGRes_Area:
            return "ui/res/gvg/i_area.png";
    }
    return "";
}

const BattlePalacesFloorData* StaticDB_GVG::GetFloorData(i32 id) const {
    // Without the comparison, an id such as 65537 would wrap around and find floor 1.
    return id == u16(id) ? m_floors[id] : nullptr;
}

// Groups count from 1. The search runs from the last map backwards and takes the first one not
// above mapLevel that has the group: with maps 1, 3 and 5 in the file and level 4, it tries 3,
// then 1. The file must list maps by rising MapId for this to be the nearest one.
const std::vector<T_GVG_TaskMake>* StaticDB_GVG::GetTaskMakes(i32 mapLevel, i32 group) {
    if (group < 1) return nullptr;
    load(Tasks);
    for (auto map = m_tasks.rbegin(); map != m_tasks.rend(); ++map)
        if (const auto* found = map->MapId <= mapLevel ? Nth(map->groups, group) : nullptr) return &found->makes;
    return nullptr;
}

// Walks backwards like GetTaskMakes, so if several maps define the task, the one latest in the
// file within mapLevel wins.
const T_GVG_Task* StaticDB_GVG::GetTaskInfo(i32 mapLevel, i32 task) {
    load(Tasks);
    for (auto map = m_tasks.rbegin(); map != m_tasks.rend(); ++map) {
        if (map->MapId > mapLevel) continue;
        for (const T_GVG_Map_Task::Group& group : map->groups)
            for (const T_GVG_TaskMake& make : group.makes)
                if (const T_GVG_Task* found = First(make.tasks, &T_GVG_Task::TaskId1, task)) return found;
    }
    return nullptr;
}

// The same backward search; a map that lacks the ranking is passed over for an earlier one.
const std::vector<T_GVG_Huge_World_Rewards>* StaticDB_GVG::GetGVGGift(i32 mapLevel, i32 ranking) {
    load(Rewards);
    for (auto map = m_rewards.rbegin(); map != m_rewards.rend(); ++map)
        if (const auto found = map->rankings.find(ranking); map->MapId <= mapLevel && found != map->rankings.end())
            return &found->second;
    return nullptr;
}

const std::vector<T_GVG_Integral>& StaticDB_GVG::GetIntegralShelfInfos() {
    load(Rewards);
    return m_points;
}

const std::vector<T_GVG_Integral>& StaticDB_GVG::GetIntegralUnionInfos() {
    load(Rewards);
    return m_alliancePoints;
}

i32 StaticDB_GVG::GetRankLimitLabour() {
    load(Rewards);
    return m_ranks.RankingLimit2;
}

i32 StaticDB_GVG::GetRankLimitImperial() {
    load(Rewards);
    return m_ranks.RankingLimit3;
}

double StaticDB_GVG::GetMoveDist(i32 x1, i32 y1, i32 x2, i32 y2) {
    // The squares are computed as integers, so differences must stay below 32768 for the sum to
    // fit.
    return sqrt((x1 - x2) * (x1 - x2) + (y1 - y2) * (y1 - y2));
}

double StaticDB_GVG::GetMoveDist(i32 fromFloor, i32 toFloor) {
    const BattlePalacesFloorData *from = GetFloorData(fromFloor), *to = GetFloorData(toFloor);
    return from && to ? GetMoveDist(from->LocalX, from->LocalY, to->LocalX, to->LocalY) : -1;
}

// Gives the time for one unit of distance, not for the whole way. Up to a distance of 5 it is
// TimeB, and each further unit adds a hundredth of TimeA: with TimeB 10 and TimeA 50, distance 9
// gives 10 + 4 * 0.5 = 12.
i32 StaticDB_GVG::GetCalcMoveTime(i32 x1, i32 y1, i32 x2, i32 y2) {
    const double longer = GetMoveDist(x1, y1, x2, y2) - 5;
    return std::max<double>(m_city.TimeB, m_city.TimeB + longer * (m_city.TimeA / 100.0));
}

i32 StaticDB_GVG::GetMoveTime(i32 x1, i32 y1, i32 x2, i32 y2, bool real) {
    const i32 time = GetMoveDist(x1, y1, x2, y2) * GetCalcMoveTime(x1, y1, x2, y2);
    if (real) return time;
    // ReturnTime is a percentage, and the result is at least 5. At 50 percent, a time of 108
    // becomes 54, while 10 becomes 5.
    const i32 percent = m_city.ReturnTime * time;
    return percent > 599 ? percent / 100 : 5;
}

i32 StaticDB_GVG::GetMoveTime(i32 fromFloor, i32 toFloor, bool real) {
    const BattlePalacesFloorData *from = GetFloorData(fromFloor), *to = GetFloorData(toFloor);
    return from && to ? GetMoveTime(from->LocalX, from->LocalY, to->LocalX, to->LocalY, real) : -1;
}

float StaticDB_GVG::GetNobilityRate() {
    StaticDB::NobilityTalents talents;
    StaticDB::GetNobilityTalentAdd(talents, GetMainPlayer()->GetGVGNobilityLvId(), Nobility_GuildWar);
    const T_NobilityTalentAdd* less = ValueOf(talents, kLessMoveTime);
    // A talent value of 20 gives a factor of 0.8.
    return less ? 1 - less->value / 100.f : 1;
}

i32 StaticDB_GVG::GetRealityMoveTime(i32 fromFloor, i32 toFloor, bool real, float rate) {
    const i32 time = GetMoveTime(fromFloor, toFloor, real);
    // An unknown floor comes back as -1 and counts as no time at all, before the minimum below can
    // apply.
    if (time < 0) return 0;
    const i32 shortened = ceil(time * (GetNobilityRate() * rate));
    // The minimum of 5 is applied again, because the talent and the rate may have pushed the time
    // below it.
    return real ? shortened : std::max(shortened, 5);
}

i32 StaticDB_GVG::GetMoveStrength(i32 fromFloor, i32 toFloor) {
    const i32 time = GetMoveTime(fromFloor, toFloor, true);
    // Uses the full time without the talent's reduction: 108 with a StrengthMoveCost of 30 costs
    // 3. Times up to 50 are free, which also covers the -1 of an unknown floor.
    return time > 50 && m_city.StrengthMoveCost ? time / m_city.StrengthMoveCost : 0;
}
