/*
 * Turns battle numbers and times into the texts of the defence screens, and a page of ranks into
 * entries for a ranking board.
 */
#include "Classes/UI/CityDefence/DefenceTexts.h"

#include "Classes/DBC/StaticDB_DefensiveBattle.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"

std::string BattleName(int battle) {
    const T_DefensiveBattleInfo* level = StaticDB::GetDefensiveBattleInfoByBattleID(u16(battle));
    // Counts within the level from 1: in a level that begins at 6, battle 10 gives 10 - 6 + 1 = 5.
    return level ? FormatText("%s-%d", {level->LevelName, battle - level->BeginID + 1}) : "";
}

std::string BattleTime(u32 ms, bool hasEnd) {
    constexpr u32 Endless = 1'200'000;
    if (hasEnd && ms >= Endless) return "";
    // Tenths are cut off, not rounded: 83456 ms gives "01:23.4". With hasEnd, times from 20
    // minutes on never get here.
    return FormatText("%02d:%02d.%d", {int(ms / 60'000), int(ms % 60'000 / 1000), int(ms % 1000 / 100)});
}

std::vector<Ranked> RanksOf(const MSG_RESP_INSTANCE_RANK& page) {
    std::vector<Ranked> ranks;
    for (const MSG_RESP_INSTANCE_RANK_TEMP& entry : page.entries()) {
        ranks.push_back({.user = entry.user,
                         .name = PlainText(TextOf(entry.name)),
                         .value = i32(entry.value),
                         .secondValue = entry.ms,
                         .head = entry.head});
    }
    return ranks;
}
