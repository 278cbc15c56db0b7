// The divinity of heroes: its levels and effects. Effects are cast first and accepted afterwards.
#pragma once
#include "Classes/Logic/Hero/Player_Divinity.h"
#include "Classes/Net/Record.h"

enum E_DivinityOperation : u8 {
    DivinityOperation_Level = 1,
    DivinityOperation_Cast = 2,
    DivinityOperation_Take = 3,
};

void RequestDivinityUpGrade(int hero, u32 level);
void RequestDivinityCastPre(int hero, u32 tier);
void RequestDivinityCast(int hero, u32 tier, u8 slot);  // accepts the effect that was cast

union MSG_RESP_DIVINITY_INFO {
    RECORD(1008, 3380);
    AT(4, u32 amount; u8 hasAmount, filler, count);
    LIST(32, MsgHeroDivinityInfo, 4, heroes, count);
};

union MSG_RESP_DIVINITY_OPERATE {
    RECORD(252, 3382);
    AT(4, u8 result, operation, tier);
    AT(8, MsgHeroDivinityInfo info);
};
