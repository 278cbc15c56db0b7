#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

// Towers of the pass, the newer tower defence, and the endless journey.

void RequestBuyStrength(int kind, int flag);
void RequestEndlessBuyMagic(int spell, int count);
void RequestTDAFKReward(int kind, int flag);
void RequestTDDailyReward(int kind, int value);
void RequestELTaskGetReward(int task, int way);
void RequestGCSELInfo();  // the endless journey's state
void RequestGCSBPInfo();  // the tower defence's pass

// Ramparts, the older tower defence.

void RequestTDInfo();
void RequestTDCardReward(u8 stage, u8 isSecond);
void RequestTDBattle(int level);
void RequestTDBattleResult(bool isWon, u8 wave, u32 milliseconds);

struct TowerDefenceStage {
    u32 stage;
    i32 reward, secondReward;  // above 0: waits to be claimed; -1: was claimed
    u32 rank;
};
using TowerDefenceStages = std::array<TowerDefenceStage, 3>;  // by difficulty

union MSG_RESP_TD_INFO {
    RECORD(69, 3931);
    AT(4, u32 time);  // seconds
    AT(20, TowerDefenceStages stages);
    AT(68, u8 state);
};

union MSG_RESP_TD_CARD_REWARD {
    RECORD(15, 3933);
    AT(4, ItemInfo item, soul);
    AT(12, u8 result, stage, isSecond);
};

union MSG_RESP_TD_BATTLE_RESULT {
    RECORD(6, 3936);
    AT(4, u8 result, amount);  // result 1: the player has won
};

union MSG_RESP_TD_UPDATE {
    RECORD(21, 3938);
    AT(4, TowerDefenceStage info; u8 stage);
};

union MSG_RESP_TD_BATTLE {
    RECORD(1024, 3935);
    AT(4, u32 level; u8 result);
};

union MSG_REQUEST_GCSELINFO {
    RECORD(103, 1083);
    AT(92, u32 always1);
};

union MSG_REQUEST_TDCARDREWARD {
    RECORD(10, 3932);
    AT(8, u8 stage, isSecond);
};

union MSG_REQUEST_TDBATTLE {
    RECORD(12, 3934);
    AT(8, i32 level);
};

union MSG_REQUEST_TDBATTLERESULT {
    RECORD(16, 3939);
    AT(8, u8 isWon, wave, filler10[2]; u32 milliseconds);
};
