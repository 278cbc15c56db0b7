/*
 * Reads the data of the mini games from four files, each with its own loader and its own static
 * tables. In each file a number on the group tells what its rows are. Where a game has settings on
 * the root, they are read first, because that assignment replaces the whole struct, and the rows
 * are added after it. The getters load the file they need, then return pointers or references into
 * the tables, or plain values.
 */
#include "Classes/DBC/StaticDB_MiniGame.h"

#include "Classes/DBC/Append.h"
#include "Classes/DBC/Table.h"

// ---- tasks, ranks, gifts and the pass of each game

std::vector<TypeResInfoBig> T_MiniGame_CommonFunctionsData::rewardsOf(XmlRow row) {
    std::vector<TypeResInfoBig> all = row("Reward").from(3);
    // The second set follows the first in one list, so a caller can't tell from it where a reward
    // came from.
    for (const TypeResInfoBig& reward : std::vector<TypeResInfoBig>(row("Reward2").from(3))) all.push_back(reward);
    return all;
}

void T_MiniGame_CommonFunctions::add(XmlRow activity) {
    constexpr int Pass = 5;
    // The order must match the TypeIDs 1 to 4: type 3 goes to lists[2], the alliance ranks.
    Rows* const lists[] = {&tasks, &ranks, &allianceRanks, &gifts};
    for (XmlRow group : activity) {
        const int type = group("TypeID");
        if (type >= 1 && type < Pass) Append(*lists[type - 1], group);
        if (type == Pass) _addPass(group);
    }
}

void T_MiniGame_CommonFunctions::_addPass(XmlRow group) {
    enum { Levels = 1, Purchase, NextLevel };
    for (XmlRow section : group) {
        // Levels are gathered into a list, but the purchase and the next level are single records,
        // so the last row of such a section wins.
        const int type = section("Type");
        if (type == Levels) Append(levels, section);
        for (XmlRow row : section) {
            if (type == Purchase) purchase = Read<T_MiniGame_CommonFunctionsData>(row);
            if (type == NextLevel) nextLevel = Read<T_MiniGame_CommonFunctionsData>(row);
        }
    }
}

static std::map<int, T_MiniGame_CommonFunctions> s_functions;
static DataFile _loadCommonFunctions("kq_data/ActivityCenterFunctions.xml", [](XmlRow root) {
    // Elements with the same ActivityID add to the same record.
    for (XmlRow activity : root) s_functions[activity("ActivityID")].add(activity);
});

const T_MiniGame_CommonFunctions* StaticDB::GetMiniGameCommonFunctions(E_ACTIVITY_TYPEID activity) {
    // Null means only that the file did not load. An activity that the file lacks gets a new
    // record with empty lists, so callers must check the lists too.
    return _loadCommonFunctions() ? &s_functions[activity] : nullptr;
}

// ---- the arms race

T_MiniGame_ArmsRaceStage T_MiniGame_ArmsRaceStage::Of(XmlValue text) {
    std::vector<i32> numbers = text.all();
    // Makes the five reads below valid: a text with only 2 and 3 gives 2, 3, 0, 0, 0, and numbers
    // after the fifth are dropped.
    numbers.resize(5);
    return {u8(numbers[0]), u8(numbers[1]), u8(numbers[2]), u16(numbers[3]), u16(numbers[4])};
}

std::vector<T_MiniGame_ArmsRaceStage> T_MiniGame_ArmsRaceData::stagesOf(XmlRow row) {
    constexpr int Most = 9;
    std::vector<T_MiniGame_ArmsRaceStage> stages;
    for (int i = 1; i <= Most; ++i) {
        const std::string name = "Stage" + std::to_string(i);
        // The first gap ends the list: with Stage1, Stage2 and Stage4 the result has two stages.
        if (!row.has(name.c_str())) break;
        stages.push_back(T_MiniGame_ArmsRaceStage::Of(row(name.c_str())));
    }
    return stages;
}

static T_MiniGame_ArmsRace s_armsRace;
static DataFile _loadMiniGameArmsRace("kq_data/ArmsRace.xml", [](XmlRow root) {
    enum { Icons = 1, Races, Upgrades };
    // This must come before the loop, or it would wipe the icons, races and upgrades gathered
    // there.
    s_armsRace = Read<T_MiniGame_ArmsRace>(root);
    for (XmlRow group : root)
        for (XmlRow row : group) {
            const u8 id = row("ID");
            const int type = group("Type");
            if (type == Icons) s_armsRace.icons[id] = std::string(row("Icon"));
            if (type == Races) s_armsRace.races[id] = Read<T_MiniGame_ArmsRaceData>(row);
            if (type == Upgrades) s_armsRace.upgrades[id] = row("TargetNum");
        }
});

const T_MiniGame_ArmsRace& StaticDB::GetMiniGameArmsRaceInfo() { return _loadMiniGameArmsRace(s_armsRace); }
std::string StaticDB::GetMiniGameArmsRaceIcon(u8 chip) { return ValueOf(GetMiniGameArmsRaceInfo().icons, chip); }
u16 StaticDB::GetMiniGameArmsRaceUpgradeData(u8 level) { return ValueOf(GetMiniGameArmsRaceInfo().upgrades, level); }

const T_MiniGame_ArmsRaceData* StaticDB::GetMiniGameArmsRaceData(u8 race) {
    return Find(GetMiniGameArmsRaceInfo().races, race);
}

const T_MiniGame_ArmsRaceStage* StaticDB::GetMiniGameArmsRaceStage(u8 race, u8 card) {
    const T_MiniGame_ArmsRaceData* data = GetMiniGameArmsRaceData(race);
    if (!data) return nullptr;
    // Walks along the stages, taking each one's length off the card's number, which counts from 0.
    // With lengths 4 and 2, card 5 passes the first stage, becomes 1 and falls in the second; card
    // 6 is beyond the end and gives null.
    for (const T_MiniGame_ArmsRaceStage& stage : data->stages) {
        const u8 span = u8(stage.span + stage.moreSpan);
        if (card < span) return &stage;
        card = u8(card - span);
    }
    return nullptr;
}

// ---- the bats' perch

static i32 pointsOf(XmlRow level) {
    i32 groups = level("CardGroupNum");
    // The groups in the stake zones count like the others. With CardGroupNum 10, zones of 2 and 3,
    // RemovePoint 5 and ClearPoint 20, the level is worth 15 * 5 + 20 = 95.
    for (i32 zone : level("StakeZone").pieces()) groups += zone;
    return groups * i32(level("RemovePoint")) + i32(level("ClearPoint"));
}

static T_MiniGame_Bat s_bat;
static DataFile _loadMiniGameBat("kq_data/ThreeTile.xml", [](XmlRow root) {
    enum { Levels = 3, Stories = 5 };
    s_bat = Read<T_MiniGame_Bat>(root);
    for (XmlRow group : root)
        for (XmlRow row : group) {
            if (int(group("Type")) == Levels) s_bat.points[row("ID")] = pointsOf(row);
            if (int(group("Type")) == Stories) s_bat.stories.push_back(Read<T_MiniGame_Bat_Story>(row));
        }
});

const T_MiniGame_Bat& StaticDB::GetMiniGameBatInfo() { return _loadMiniGameBat(s_bat); }

const T_MiniGame_Bat_Story* StaticDB::GetMiniGameBatStroyInfo(int page) {
    const auto& stories = GetMiniGameBatInfo().stories;
    // The page is checked against the last story's ID but then used as a position in the list, so
    // the stories must stand in the file with IDs 1, 2, 3 and so on. The test for an empty list
    // must come before back().
    return page < 1 || stories.empty() || page > stories.back().ID ? nullptr : Nth(stories, size_t(page));
}

// ---- the lantern feast

static T_MiniGame_Carnival s_carnival;
static Table<&T_MiniGame_CarnivalDish::Dish_ID> s_dishes;
static std::map<u16, u8> s_maxLevels;
static DataFile _loadMiniCarnival("kq_data/Carnival.xml", [](XmlRow root) {
    constexpr int Dishes = 2;
    s_carnival = Read<T_MiniGame_Carnival>(root);
    for (XmlRow group : root) {
        if (int(group("Type")) != Dishes) continue;
        for (XmlRow row : group) {
            const T_MiniGame_CarnivalDish& dish = s_dishes.add(Read<T_MiniGame_CarnivalDish>(row));
            // A new kind starts at 0 and rises with each dish read: levels 1, 3, 2 leave 3.
            u8& highest = s_maxLevels[dish.Kind()];
            highest = std::max(highest, dish.Dish_Level);
        }
    }
});

const T_MiniGame_Carnival& StaticDB::GetMiniGameCarnivalInfo() { return _loadMiniCarnival(s_carnival); }
const std::map<u8, T_MiniGame_CarnivalDish>& StaticDB::GetMiniGameCarnivalDishes() {
    return _loadMiniCarnival(s_dishes);
}
const T_MiniGame_CarnivalDish* StaticDB::GetMiniGameCarnivalDish(u8 dish) { return _loadMiniCarnival(s_dishes)[dish]; }

u8 StaticDB::GetMiniGameCarnivalMaxLvl(const T_MiniGame_CarnivalDish* dish) {
    // Dishes with the same Kind() share one maximum, so a dish of any level will do; null gives 0.
    return dish ? ValueOf(_loadMiniCarnival(s_maxLevels), dish->Kind()) : u8(0);
}
