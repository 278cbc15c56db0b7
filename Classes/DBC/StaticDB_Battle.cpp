/*
 * Answers small battle lookups: where a hero stands, how plunder scales with the difference of two
 * levels, and what belongs to a revival or a grade. The two position tables share one row format,
 * so one reader fills both maps.
 */
#include "Classes/DBC/StaticDB_Battle.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Prices.h"

static std::map<u8, T_Positon> s_positions, s_best3Positions;

static void read(std::map<u8, T_Positon>& positions, XmlRow root) {
    for (XmlRow row : root) positions[row("Id")] = {row("PosX"), row("PosY"), 0};
}

static DataFile _loadBattlePos("kq_data/STL_MonsterXY.xml", [](XmlRow root) { read(s_positions, root); });
static DataFile _loadBest3BattlePosInfo("kq_data/BestOfThreePosition.xml",
                                        [](XmlRow root) { read(s_best3Positions, root); });

const T_Positon* StaticDB::GetBattlePosition(u8 id) { return Find(_loadBattlePos(s_positions), id); }
const T_Positon* StaticDB::GetBest3BattlePos(u8 id) { return Find(_loadBest3BattlePosInfo(s_best3Positions), id); }

float StaticDB::GetPlunderSacle(i32 level, i32 otherLevel) {
    // Level 10 against 12 gives 2 + 4 = index 6, so 1.5; equal levels give 1. The clamp keeps the
    // index within 0 to 7.
    constexpr float scales[] = {0.05f, 0.25f, 0.5f, 0.9f, 1, 1.1f, 1.5f, 2};  // from 4 levels below to 3 levels above
    return scales[std::clamp(otherLevel - level, -4, 3) + 4];
}

i32 StaticDB::GetHeroRevivCash() { return Prices::OfRevivals(1); }

u32 StaticDB::GetHeroPosyMeltingBlueEssence(i32 grade) {
    constexpr u32 essences[] = {15000, 30000, 60000, 80000, 100000};
    return grade >= 1 && grade <= 5 ? essences[grade - 1] : 0;
}
