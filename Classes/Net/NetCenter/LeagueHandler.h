#pragma once
#include "Classes/Net/Record.h"

union MSG_DBSERVER_ROLEINFO;

union MSG_RESP_LEAGUE_RESET {
    RECORD(5, 1676);
    AT(4, u8 result);
};

union MSG_RESP_LEAGUE_SWEEP {
    RECORD(24, 1678);
    AT(4, i32 honor, points; u8 result, filler, leagueNum);
};

union MSG_RESP_LEAGUE_REWARD {
    RECORD(10, 1680);
    AT(4, u32 points; u8 result, boxes);  // boxes: taken today
};

void RequestLeagueReset();
void RequestLeagueSweep();
void RequestLeagueReward(int box);
void RequestLeaguePlayer(int stage);  // with the heroes of the saved line-up who are still alive

union MSG_RESP_LEAGUEPLAYER {
    RECORD(1024, 1046);
    AT(16, i64 opponent);  // -1: there is no opponent
};

union MSG_REQUEST_LEAGUEPLAYER {
    RECORD(28, 1045);
    AT(8, u64 me; u8 filler16[8]; i32 stage);
};

union MSG_REQUEST_LEAGUEREWARD {
    RECORD(9, 1679);
    AT(8, u8 box);
};
