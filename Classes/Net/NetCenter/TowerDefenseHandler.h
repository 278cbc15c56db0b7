#pragma once
#include "Classes/Net/Record.h"

// The new tower defence and the endless journey.

void RequestBuyStrength(int kind, int flag);
void RequestEndlessBuyMagic(int spell, int count);
void RequestTDAFKReward(int kind, int flag);
void RequestTDDailyReward(int kind, int value);
void RequestELTaskGetReward(int task, int way);
void RequestGCSELInfo();  // the endless tower
void RequestGCSBPInfo();  // its pass

// The first one.

void RequestTDInfo();
void RequestTDCardReward(u8 card, u8 way);
void RequestTDBattle(int level);
void RequestTDBattleResult(bool isWon, u8 wave, u32 milliseconds);

union MSG_RESP_TD_BATTLE {
    RECORD(1024);
    AT(4, u32 level; u8 result);
};
