/*
 * Loads buildings and their bonds with heroes, and answers lookups by id, level or experience. A
 * building is read from its row, completed with its conditions and number limits, and only then
 * moved into the table through AddBuildInfo. Levels count from 1 in the lookups. The skills of
 * totems are not read here but set from outside.
 */
#include "Classes/DBC/StaticDB_Building.h"

#include "Classes/DBC/StaticDB_Consortia.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/Tool_Text.h"

constexpr u16 kLastHomeBuilding = 220;  // the ids of alliance buildings follow

namespace {

struct T_BuildingBindHeroInfo {
    u8 Type1 = xml("Type1");
    u8 Type2 = xml("Type2");
    std::vector<T_BuildingBindHeroLevelInfo> levels = kids();

    bool is(u16 type1, u8 type2) const { return Type1 == type1 && Type2 == type2; }
};

}  // namespace

static Table<&T_BuildInfo::Id> s_buildings;
static std::vector<i32> s_queuePrices;
static std::set<u16> s_sellTips;
static std::vector<T_BuildingBindHeroInfo> s_heroBonds;
static std::map<i32, i32> s_totems;

static bool isCityCentre(const T_BuildInfo& building) {
    return building.Type == BuildingType_City && building.SubType == Building_CityCenter && building.Id == Base_City;
}

// "2:{101,1,5}{102,2,3};3:{101,2,8}": the conditions for the second and the third building of a kind
static void readConditions(T_BuildInfo& building, const std::string& text) {
    for (const std::string& copy : SplitStdString(text, ";")) {
        // The number before the colon is the key, so the example above fills Condition[2] with two
        // triples and Condition[3] with one. A piece without a colon ends the reading, but what
        // came before it stays.
        const size_t colon = copy.find(':');
        if (colon == copy.npos) return;
        std::vector<NumLimCondition> needs = XmlValue{&copy[colon]}.from(3).by('{');
        if (!needs.empty()) building.Condition[KqPublic::Number(copy.c_str())] = std::move(needs);
    }
}

// A level of the city centre only names buildings whose number it changes, so the numbers are added up. No other
// building limits numbers.
static void addUpNumbers(T_BuildInfo& building) {
    // A count replaces the earlier one of the same building. If level 1 names 101 with 2 and 102
    // with 1, and level 2 only 101 with 3, then level 2 ends up with 3 and 1. For other buildings
    // the map stays empty, which clears what their levels had read.
    std::map<u16, u16> numbers;
    for (T_BuildLvlInfo& level : building.levels) {
        if (isCityCentre(building))
            for (auto [id, count] : level.Number_Of_Buildings) numbers[id] = count;
        level.Number_Of_Buildings = numbers;
    }
}

static DataFile _loadBuildInfo("kq_data/Building.xml", [](XmlRow root) {
    for (const char* queue : {"Thread1", "Thread2", "Thread3"})
        if (root.has(queue)) s_queuePrices.push_back(root(queue));
    for (XmlRow row : root) {
        T_BuildInfo building = Read<T_BuildInfo>(row);
        readConditions(building, row("Condition"));
        addUpNumbers(building);
        // One level with a TipId is enough to mark the whole building.
        for (XmlRow level : row)
            if (level.has("TipId")) s_sellTips.insert(building.Id);
        StaticDB::AddBuildInfo(std::move(building));
    }
});

static DataFile _loadBuildingBindHeroInfo("kq_data/BuildingBindHero.xml",
                                          [](XmlRow root) { s_heroBonds = kids(root); });

const T_BuildInfo* StaticDB::GetBuildInfo(u16 id) {
    // Alliance buildings must be set up before the table is searched for them.
    if (id > kLastHomeBuilding) StaticDB_Consortia::InitBuildInfo();
    return _loadBuildInfo(s_buildings)[id];
}

const T_BuildLvlInfo* StaticDB::GetBuildLvlInfo(u16 id, u8 level) {
    const T_BuildInfo* building = level ? GetBuildInfo(id) : nullptr;
    return building ? Nth(building->levels, level) : nullptr;
}

const T_BuildInfo* StaticDB::GetCityCentreInfo() {
    const T_BuildInfo* building = s_buildings[1];
    return building && isCityCentre(*building) ? building : nullptr;
}

void StaticDB::AddBuildInfo(T_BuildInfo building) { s_buildings.addFirst(std::move(building)); }

// Queues count from 0: with three prices, queue 2 gets the third and queue 3 the fallback.
i32 StaticDB::GetAddQueueCredit(u16 queue) { return queue < s_queuePrices.size() ? s_queuePrices[queue] : 9999999; }

bool StaticDB::GetBuildingSellTip(i32 id) { return s_sellTips.contains(id); }

i32 StaticDB::GetHeroBindBuildingExp(i32 grade, i32 exp) {
    // Stands in for any negative grade.
    constexpr i32 Highest = 9;
    return exp + Rules::BondOfSkill(grade < 0 ? Highest : grade);
}

const T_BuildingBindHeroLevelInfo* StaticDB::GetBuildingBindHeroLevelInfo(u8 type1, u8 type2, u32 exp) {
    const T_BuildingBindHeroLevelInfo* reached = nullptr;
    for (const T_BuildingBindHeroInfo& bond : _loadBuildingBindHeroInfo(s_heroBonds)) {
        if (!bond.is(type1, type2)) continue;
        // The order of the levels does not matter. With Exp 0, 100 and 300, an exp of 150 gives
        // the level at 100; an exp below the lowest gives null.
        for (const T_BuildingBindHeroLevelInfo& level : bond.levels)
            if (u32(level.Exp) <= exp && (!reached || u32(level.Exp) > u32(reached->Exp))) reached = &level;
        break;
    }
    return reached;
}

const T_BuildingBindHeroLevelInfo* StaticDB::GetBuildingBindHeroLevelInfoNext(u16 type1, u8 type2, u8 level) {
    // At the last level that same level comes back instead of null: with 5 levels, both 4 and 5
    // give the fifth.
    for (const T_BuildingBindHeroInfo& bond : _loadBuildingBindHeroInfo(s_heroBonds))
        if (bond.is(type1, type2)) return Nth(bond.levels, std::min<size_t>(level + 1, bond.levels.size()));
    return nullptr;
}

const T_BuildingBindHeroLevelInfo* StaticDB::GetBuildingBindHeroLevelInfoByLevel(u8 type1, u8 type2, u8 level) {
    const T_BuildingBindHeroLevelInfo* last = nullptr;
    // The loop runs on after a match, so among several fitting bonds the last one that has the
    // level decides.
    for (const T_BuildingBindHeroInfo& bond : _loadBuildingBindHeroInfo(s_heroBonds))
        if (const auto* found = bond.is(type1, type2) ? Nth(bond.levels, level) : nullptr) last = found;
    return last;
}

// Empties the map, so that a refill leaves no earlier skill behind.
void StaticDB::InitBuildingTotem() { s_totems.clear(); }

void StaticDB::SetBuildingTotem(i32 totem, i32 skill) { s_totems[totem] = skill; }

i32 StaticDB::GetBuildingTotem(i32 totem) { return ValueOf(s_totems, totem); }
