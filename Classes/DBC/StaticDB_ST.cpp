/*
 * Holds the sand table's data in static containers and answers lookups from them: plots, levels,
 * monster teams, stamina prices, bosses and buffs, besides events and buildings. Each data file
 * has a loader object that fills its containers. InitData reads five of the files; those of events
 * and buildings are left to their getters. A getter that goes through a loader has the file read
 * when needed, while one that uses a container directly finds it empty until then, so InitData has
 * to run first.
 */
#include "Classes/DBC/StaticDB_ST.h"

#include "Classes/DBC/Append.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Tool_Text.h"

static Table<&T_STL_Event::Id> s_events;
static Table<&T_STL_BuildInfo::Id> s_buildings;
static Table<&T_STL_PLOT::Id> s_plots;
static StaticDB_ST::LevelSettings s_settings;
static Table<&T_STL_LevelExp::Level> s_levels;
static Table<&T_STL_MONSTER::Id> s_teams;
static T_STL_BuySP s_stamina;
static std::vector<T_ST_BattleBuff> s_buffs;
static std::vector<T_ST_Boss> s_bosses;
static u16 s_bossVersion;
static Table<&T_ST_BossSkill::WarehouseID> s_bossSkills;

static DataFile _loadEventSTL("kq_data/STL_Event.xml", [](XmlRow root) { s_events.read(root.begin()); });

static DataFile _loadBuildInfoSTL("kq_data/BuildingSTL.xml", [](XmlRow root) { s_buildings.read(root); });

static DataFile _loadSTLPlotInfo("kq_data/STL_Plot.xml", [](XmlRow root) {
    for (XmlRow row : root) s_plots.addFirst(Read<T_STL_PLOT>(row));
});

static DataFile _loadSTLLevelExp("kq_data/STL_LevelExp.xml", [](XmlRow root) {
    // The settings are attributes of the root element, and the levels are its rows.
    s_settings = Read<StaticDB_ST::LevelSettings>(root);
    for (XmlRow row : root) s_levels.addFirst(Read<T_STL_LevelExp>(row));
});

static DataFile _loadSTLMonsterInfo("kq_data/STL_Monster.xml", [](XmlRow root) { s_teams.read(root); });

static DataFile _loadSTLBuySP("kq_data/STL_BuySP.xml", [](XmlRow root) { s_stamina = Read<T_STL_BuySP>(root); });

// The fields with initialisers, ID among them, are set before this body runs. What it adds comes
// from the first child of the boss's row.
T_ST_Boss::T_ST_Boss() {
    struct Pair {
        i32 first, second;
    };
    // From the file's currency number to the kind of reward: currency 4 gives kind 1. A number
    // that isn't listed, such as 3, gives no reward.
    constexpr std::pair<i32, u16> currencyKinds[] = {{1, 7}, {2, 6}, {4, 1}, {5, 2}, {6, 10}};

    const XmlRow details = xml.begin();
    const bool isEvent = ID >= 1000;
    const Pair monster = details("MonsterId").all();
    // For an event's boss the first number is the boss. Otherwise the first is the attendant and
    // the second the boss.
    MonsterId = isEvent ? monster.first : monster.second;
    if (!isEvent) attendant = monster.first;
    BOSS_text = details("BOSS_text").from(1);
    for (auto [item, amount] : std::vector<Pair>(details("SelfRewardItemId").from(1)))
        rewards.push_back({9, u16(item), amount});
    for (auto [currency, amount] : std::vector<Pair>(details("SelfRewardcurrency").from(1)))
        for (auto [id, kind] : currencyKinds)
            if (id == currency) rewards.push_back({kind, u16(id), amount});
    if (!isEvent) return;

    const std::vector<i32> numbers = details("NUM");
    std::vector<std::string> contents = SplitStdString(std::string(details("Reward")), "#");
    // Makes one text for each number, so that the loop can index both: with three numbers and two
    // parts, the third text is empty. Parts beyond the numbers are dropped.
    contents.resize(numbers.size());
    for (size_t i = 0; i < numbers.size(); ++i)
        tiers.push_back({u16(numbers[i]), XmlValue{contents[i].c_str()}.from(1)});
}

static DataFile _loadRandomEvent("kq_data/STL_RandomEvent.xml", [](XmlRow root) {
    for (XmlRow block : root) switch (int(block("TypeId"))) {
            case 1:
                Append(s_buffs, block);
                break;
            case 3:
                for (XmlRow row : block) {
                    s_bosses.push_back(Read<T_ST_Boss>(row));
                    const u16 version = row.begin()("BOSS_Version");
                    // Versions from 1000 up don't count: of 3, 7 and 1001, 7 remains.
                    if (version < 1000) s_bossVersion = std::max(s_bossVersion, version);
                }
                break;
            case 4:
                // Skills lie one level deeper than buffs and bosses, in groups.
                for (XmlRow group : block) s_bossSkills.read(group);
                break;
        }
});

const T_STL_Event* StaticDB::GetSTLEvent(u16 id) { return _loadEventSTL(s_events)[id]; }

const T_STL_BuildInfo* StaticDB::GetBuildInfoSTL(u16 id) { return _loadBuildInfoSTL(s_buildings)[id]; }

const T_STL_BuildLvlInfo* StaticDB::GetBuildSTLLvlInfo(u16 id, u8 level) {
    const T_STL_BuildInfo* building = level ? GetBuildInfoSTL(id) : nullptr;
    return building ? Nth(building->levels, level) : nullptr;
}

// Takes the last level whose UpExp is within `exp`, so the levels must be in ascending order: with
// 0, 100 and 300, an `exp` of 150 gives the second. The first level counts even when `exp` is
// below its UpExp, so only a building without levels gives null.
const T_STL_BuildLvlInfo* T_STL_BuildInfo::LevelByExp(u32 exp) const {
    const T_STL_BuildLvlInfo* reached = nullptr;
    for (const T_STL_BuildLvlInfo& level : levels)
        if (!reached || level.UpExp <= exp) reached = &level;
    return reached;
}

const T_STL_BuildLvlInfo* StaticDB::GetBuildSTLLvlInfoByExp(u16 id, u32 exp) {
    const T_STL_BuildInfo* building = GetBuildInfoSTL(id);
    return building ? building->LevelByExp(exp) : nullptr;
}

bool StaticDB_ST::InitData(int& step) {
    // m_nRegistCount must match this list: one loader more would not compile, and one fewer would
    // leave a null pointer.
    static DataFile* const files[m_nRegistCount] = {&_loadSTLPlotInfo, &_loadSTLLevelExp, &_loadSTLMonsterInfo,
                                                    &_loadSTLBuySP, &_loadRandomEvent};
    return DataFile::readNext(files, step);
}

const T_STL_PLOT* StaticDB_ST::GetSTLPlotInfo(i32 id) { return s_plots[id]; }

std::vector<const T_STL_PLOT*> StaticDB_ST::GetSTLPlots(int level) {
    std::vector<const T_STL_PLOT*> plots;
    for (const auto& [id, plot] : s_plots)
        if (plot.NeedLv <= level) plots.push_back(&plot);
    return plots;
}

// Starts from an empty map and copies the plots into it. From 3 to 5 takes the plots of levels 4
// and 5.
void StaticDB_ST::GetAdditionPlots(std::map<u16, T_STL_PLOT>& plots, u16 from, u16 to) {
    plots.clear();
    for (const auto& [id, plot] : s_plots)
        if (plot.NeedLv > from && plot.NeedLv <= to) plots.emplace(id, plot);
}

// Relies on Exp rising with the level and on levels without gaps. With 0, 100 and 300 for levels 1
// to 3, 100 gives 2 at once, 150 stops at level 3 and gives 2, and 500 passes them all and gives
// the top level.
u16 StaticDB_ST::GetSandTableLvl(u32 exp) {
    for (const auto& [id, level] : _loadSTLLevelExp(s_levels)) {
        if (u32(level.Exp) == exp) return id;
        if (u32(level.Exp) > exp) return id - 1;
    }
    return GetTopLevel();
}

i32 StaticDB_ST::GetSTLExpByLvl(u8 level) {
    const T_STL_LevelExp* info = GetSTLvlInfo(level);
    return info ? info->Exp : 0;
}

const T_STL_LevelExp* StaticDB_ST::GetSTLvlInfo(u8 level) { return s_levels[level]; }

u8 StaticDB_ST::GetBuySp(u8 level) {
    const T_STL_LevelExp* info = GetSTLvlInfo(level);
    return info ? info->BuySP : 0;
}

u8 StaticDB_ST::GetTopLevel() { return s_levels.empty() ? 1 : s_levels.rbegin()->first; }

const StaticDB_ST::LevelSettings& StaticDB_ST::GetLevelSettings() { return _loadSTLLevelExp(s_settings); }

i32 StaticDB_ST::GetSTPowerLimit() { return GetLevelSettings().NeedFight; }

void StaticDB_ST::GetSTMonsterTeam(i32 team, MonsterTeam& monsters) {
    monsters = {};
    // Code 23 goes to index 2. The clamp keeps a code that ends in 0 inside the array, at index 0.
    // Of two monsters with the same place, the later one stays.
    if (const T_STL_MONSTER* info = s_teams[team])
        for (const auto& [code, id, level] : info->Monster) monsters[std::clamp(code % 10 - 1, 0, 8)] = {id, level};
}

i32 StaticDB_ST::GetSTMonsterTeamHead(i32 team) {
    const T_STL_MONSTER* info = s_teams[team];
    if (!info) return 0;
    // Monster 209 stands in for a team without monsters, so the list is never empty when the
    // remainder is taken below.
    std::vector<i32> heads{209};
    i32 topLevel = 0;
    for (const auto& [code, id, level] : info->Monster) {
        // A higher level discards the candidates so far, and an equal one joins them: levels 5, 8,
        // 8 leave the last two.
        if (level > topLevel) heads.clear();
        if (level >= topLevel) heads.push_back(id);
        topLevel = std::max(topLevel, level);
    }
    return heads[rand() % heads.size()];
}

i32 StaticDB_ST::GetGodKillSTMosterCost(i32 team) {
    const T_STL_MONSTER* info = s_teams[team];
    return info ? info->UseGems : 10;
}

i32 StaticDB_ST::GetKillSTMosterSPCost(i32 team) {
    const T_STL_MONSTER* info = s_teams[team];
    return info ? info->UseSP : 1;
}

i32 StaticDB_ST::GetBuySPNeedCredit(i32 bought) {
    // The list counts from 1: with none bought yet, the first price applies. Past its end the
    // price is 99999999, not zero.
    const T_STL_BuySP::Price* price = Nth(s_stamina.prices, bought + size_t(1));
    return price ? price->NeedGems : 99999999;
}

i32 StaticDB_ST::GetRestoreSP() { return s_stamina.RestoreSP; }

u16 StaticDB_ST::GetBossVersion() { return s_bossVersion; }

const T_ST_Boss* StaticDB_ST::GetSTBossInfo(u32 id) { return First(s_bosses, &T_ST_Boss::ID, i32(id)); }

const T_ST_BossSkill* StaticDB_ST::GetSTBossSkill(i32 warehouse) { return _loadRandomEvent(s_bossSkills)[warehouse]; }

const T_ST_BattleBuff* StaticDB_ST::GetSTBattleBuffInfo(u32 id) {
    return First(_loadRandomEvent(s_buffs), &T_ST_BattleBuff::ID, i32(id));
}
