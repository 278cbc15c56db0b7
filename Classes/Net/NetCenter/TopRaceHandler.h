// The race for the top: a season of attacks on cities of about the same rating.
#pragma once
#include "Classes/Net/Record.h"

void RequestBattlePass(bool revived, int next);  // next 1: asks for another city
void RequestGetTopTaskReward(int task);
void RequestTopRaceNumBuy(int count);

enum E_TopRacePhase : u8 { TopRace_Open, TopRace_Pause = 2, TopRace_Closed = 3, TopRace_Over = 5 };

struct WIRE TopRaceTask {
    i32 progress;
    u16 id;  // 0: an empty place
    u8 done, claimed;
    bool IsClaimable() const { return done && !claimed; }
};

union MSG_RESP_BATTLE_PASS_INFO {
    struct WIRE PastSeason {
        i32 season, rank;  // rank 0: none
        u8 filler8[4];
    };
    RECORD(252, 3901);
    AT(4, u32 phaseTime);  // seconds
    AT(16, i32 season, rank, score);
    AT(32, E_TopRacePhase phase; u8 filler33[2], pastCount);
    LIST(36, PastSeason, 10, past, pastCount);
    AT(156, u8 attempts, purchases);  // both: left today
    AT(160, u32 attemptTime);         // until the next attempt
    ROWS(168, TopRaceTask, 10, tasks, 10);
    AT(248, i32 points);
};

union MSG_RESP_UPDATE_TOPRACETASK {
    RECORD(86, 3924);
    AT(84, u8 count, isReward);
    LIST(4, TopRaceTask, 10, tasks, count);
};

union MSG_RESP_TOP_RACE_NUMBER {
    RECORD(11, 3922);
    AT(4, u32 attemptTime; u8 attempts, purchases, notice);
};

union MSG_RESP_BATTLEPASS_PLAYER {
    RECORD(44, 3912);
    // wait: seconds until the player may ask for another city
    AT(24, i32 report, rating, opponentRating; u8 isNameless, result; u16 wait);
};

union MSG_REQUEST_BATTLEPASS {
    RECORD(26, 3911);
    AT(24, u8 revived, next);
};

union MSG_REQUEST_GETTOPTASKREWARD {
    RECORD(12, 3925);
    AT(8, i32 task);
};

union MSG_REQUEST_TOPRACENUMBUY {
    RECORD(20, 3923);
    AT(8, u64 me; u8 count);
};
