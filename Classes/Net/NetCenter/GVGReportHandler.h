// A battle of the guild war that its report shows again.
#pragma once
#include "Classes/Logic/Battle/SceneBattleBridge.h"
#include "Classes/Net/Record.h"

void RequestGVGBattleReportInfo(u32 report);

union MSG_RESP_GVG_BATTLE_REPORT_INFO {  // one of its sides
    RECORD(640);
    AT(4, u32 seed);
    AT(16, i64 opponent);
    AT(633, u8 userDefends, count);
    AT(637, u8 spellAoeLine, attacks, isLast);
    LIST(56, GVGHero, 6, heroes, count);
};
