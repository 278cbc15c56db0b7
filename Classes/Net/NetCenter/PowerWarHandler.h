// The power war: two sides of players fight for nine castles.
#pragma once
#include "Classes/Net/Record.h"

// A war without a side goes on without him.
union MSG_RESP_POWERWAR_SEASON_INFO {
    RECORD(136);
    AT(20, i32 next, end);  // seconds: until it is to be asked for again, and of the stage
    AT(32, u8 stage, side, filler34, attacks; u32 grade; i32 enrolments);
};

union MSG_RESP_POWERWAR_BATTLE {
    RECORD(45);
    AT(24, i64 user; i32 points; u32 filler36; u8 result);  // points: that can be won
};

union MSG_RESP_POWERWAR_BATTLE_RESULT {
    RECORD(32);
    AT(16, u8 won, counts);  // won: the stars
    AT(20, i32 points; u32 grade; i32 reputation);
};

void RequestPWInfo();
void RequestPWApply(u8 camp);
void RequestPWBattle(i64 user, bool revives);
