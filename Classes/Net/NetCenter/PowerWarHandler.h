// War of the camps: two sides of players fight for nine castles.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Net/Record.h"

struct WIRE PowerWarCastle {
    u8 id, stands;
};

struct WIRE PowerWarSide {
    u8 side, allies, share;  // allies: members of the player's alliance; share: percent of all enrolled players
    std::array<u8, 5> filler3;
    i64 score;
    std::array<PowerWarCastle, 9> castles;
    std::array<u8, 6> filler34;
};

struct WIRE PowerWarPlayer {
    i64 user;
    HeadInfo head;
    i32 value;  // battle power, or points
    std::array<char, 32> name;
};

struct WIRE PowerWarBest {
    i64 score;
    u8 side, count;
    std::array<u8, 6> filler10;
    std::array<PowerWarPlayer, 3> players;
};

// side 0: the war goes on without the player.
union MSG_RESP_POWERWAR_SEASON_INFO {
    RECORD(136, 4451);
    AT(20, i32 next, end, hasAllies);  // next: seconds until the client asks again; end: until the stage ends
    AT(32, u8 stage, side, filler34, attacks; u32 grade; i32 enrolments);
    ROWS(48, PowerWarSide, 2, sides, 2);
    AT(129, u8 lastWinner);  // 0: no winner yet
};

union MSG_RESP_POWERWAR_ENTER_CASTLE {
    RECORD(504, 4455);
    AT(16, u8 castle, page, all, count);  // all: number of defenders on all pages
    LIST(24, PowerWarPlayer, 10, defenders, count);
};

union MSG_RESP_POWERWAR_RANK {
    RECORD(344, 4457);
    AT(16, u32 season, shown);  // shown: the season of this ranking; 0: none
    ROWS(24, PowerWarBest, 2, sides, 2);
};

union MSG_RESP_POWERWAR_BATTLE {
    RECORD(45, 4460);
    AT(24, i64 user; i32 points; u32 filler36; u8 result);  // points: those that can be won
};

union MSG_RESP_POWERWAR_BATTLE_RESULT {
    RECORD(32, 4462);
    AT(16, u8 won, counts);  // won: number of stars
    AT(20, i32 points; u32 grade; i32 reputation);
};

void RequestPWInfo();
void RequestPWApply(u8 camp);
void RequestPWEnterCastle(u8 castle, u8 page);
void RequestPWRank();
void RequestPWBattle(i64 user, bool revives);

union MSG_REQUEST_PWAPPLY {
    RECORD(72, 4452);
    AT(68, u8 camp);
};

union MSG_REQUEST_PWENTERCASTLE {
    RECORD(20, 4454);
    AT(16, u8 castle, page);
};

union MSG_REQUEST_PWBATTLE {
    RECORD(28, 4459);
    AT(16, i64 user; u8 revives);
};
