// Territorial dispute: five players share an island of lands.
#pragma once
#include "Classes/Logic/Tools/PlayerName.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/Net/Record.h"

// One of the players on an island. A cell's code has the column in its low four bits and the row in the high ones,
// from 1.
struct WIRE PTErritoryPlayer {
    struct Cell {
        // Code 35, which is 0x23, means column 3 of row 2.
        u8 code, filler1;
    };
    static constexpr i32 HasNoCountry = -1;
    i64 user;
    i32 end;  // end of the player's countdown; 0: the match is over
    u32 score;
    u8 cellCount, filler17[3];
    // The array has 22 places however many lands the player holds; cellCount has to be heeded when
    // reading it.
    std::array<Cell, 22> cells;
};
// 8 + 4 + 4 + 1 + 3 + 22 * 2 = 64. Five players from byte 80 end at 400, exactly where the heroes
// of record 4471 begin. With another size, each player after the first would be read from the
// wrong place.
static_assert(sizeof(PTErritoryPlayer) == 64);

struct WIRE PTHero {
    u16 id;
    u8 hasFallen, filler3;
};

struct PTerritoryTask {
    // Two bytes without padding, so 20 tasks from byte 480 fill record 4471 up to its end at 520.
    u8 order, isClaimed;
};

enum E_PTState : u8 { PT_Closed = 0, PT_Running = 1, PT_Applying = 2 };

union MSG_RESP_PTERRITORY_SEASON_INFO {
    static constexpr u8 WithNotice = 11;
    RECORD(520, 4471);
    AT(16, i32 end; u8 kind, state, heroCount, playerCount, taskCount, resets; u16 settles);  // settles: seconds
    // filler36 takes bytes 36 to 39, so that figure lies at 40. Fillers with a number in this
    // header are named after their offset.
    AT(28, i32 score, oldScore; i32 filler36; i32 figure, taskProgress3; u16 taskProgress2; u8 taskProgress1, result;
       u32 gripEnd);
    AT(68, u8 period, showsSettlement, hasData; u8 filler71; u32 newestReport);
    LIST(80, PTErritoryPlayer, 5, players, playerCount);
    LIST(400, PTHero, 20, heroes, heroCount);
    LIST(480, PTerritoryTask, 20, tasks, taskCount);
    // The same bytes as `tasks` above, but as a plain array of all 20 places, whatever taskCount
    // says. Both must keep the same offset.
    AT(480, std::array<PTerritoryTask, 20> taskList);
};

union MSG_RESP_PTERRITORY_TASK_REWARD {
    RECORD(24, 4485);
    AT(16, u8 result);
    AT(20, PTerritoryTask task);
};

// ---- battles; places are from 0

union MSG_RESP_PTERRITORY_ATTACK_PRE {
    RECORD(304, 4476);
    AT(16, i64 defender);
    AT(300, u8 count, result, cell);
    // Three heroes take 276 bytes: from 24 they reach 300, where the counts lie.
    LIST(24, MSG_BATTLE_HERO_INFO, 3, heroes, count);
};

union MSG_RESP_PTERRITORY_ATTACK {
    RECORD(592, 4479);
    AT(16, i64 defender; u32 seed);
    AT(580, u8 defenderCount, attackerCount, hasWon, buff; i16 score; u8 result, fourth, spellAoeLine);
    LIST(28, MSG_BATTLE_HERO_INFO, 3, defenders, defenderCount);
    LIST(304, MSG_BATTLE_HERO_INFO, 3, attackers, attackerCount);
};

// Much the same content as record 4479, but in another order: spellAoeLine comes before buff here,
// and result lies at 597 instead of 586. Neither layout can be used to read the other.
union MSG_RESP_PTERRITORY_BATTLE_REPALY {
    RECORD(604, 4483);
    AT(16, u32 seed);
    AT(24, i64 attacker, defender);
    AT(592, u8 defenderCount, attackerCount, hasWon, spellAoeLine, buff, result);
    AT(600, u32 report);
    LIST(40, MSG_BATTLE_HERO_INFO, 3, defenders, defenderCount);
    LIST(316, MSG_BATTLE_HERO_INFO, 3, attackers, attackerCount);
};

union MSG_REQUEST_PTERRITORY_ATTACK {
    struct Hero {
        u16 id;
        u8 place, filler3;
    };
    RECORD(32, 4477);
    AT(8, u64 me; u8 cell, count);
    // A Hero has 4 bytes, so three of them from byte 20 end at 32, the size of the record.
    LIST(20, Hero, 3, heroes, count);
};

// A battle in the log.
struct WIRE PTerritoryReport {
    u32 id;
    i32 score, time;
    std::array<char, 32> opponent;
    u8 hasAttacked, isRobot, outcome, secondOutcome;
    // Any value of isRobot other than 1 is passed on as false.
    std::string Opponent() const { return PlayerName(TextOf(opponent), isRobot == 1); }
};
static_assert(sizeof(PTerritoryReport) == 48);

union MSG_RESP_PTERRITORY_REPORT {
    RECORD(984, 4481);
    AT(21, u8 count);
    // 24 + 20 * 48 = 984, so one answer holds 20 battles at most; more of the log takes another
    // request.
    LIST(24, PTerritoryReport, 20, reports, count);
};

void RequestPTerritoryInfo();
void RequestPTerritoryApply(const std::vector<int>& heroes);
void RequestPTerritoryCreateCountry();
void RequestPTerritoryReset(u8 kind, u16 item);  // kind 1: with this item
void RequestPTerritoryAttackPre(int cell);
void RequestPTerritoryAttack(MSG_REQUEST_PTERRITORY_ATTACK& request);
void RequestPTerritoryReport(u32 from, bool isOlder);
void RequestPTerritoryAttackReplay(u32 report);
void RequestPTerritoryTaskReward(int order);

union MSG_REQUEST_PTERRITORYAPPLY {
    RECORD(104, 4472);
    // Eight bytes of `me` and forty of filler put count at byte 56.
    AT(8, u64 me; u8 filler16[40], count);
    LIST(64, u16, 20, heroes, count);
};

union MSG_REQUEST_PTERRITORYRESET {
    RECORD(24, 4474);
    AT(8, u64 me; u8 kind, filler17; u16 item);
};

union MSG_REQUEST_PTERRITORYATTACKPRE {
    RECORD(20, 4475);
    AT(8, u64 me; u8 cell);
};

union MSG_REQUEST_PTERRITORYREPORT {
    RECORD(24, 4480);
    AT(8, u64 me; u32 from; u8 isOlder);
};

union MSG_REQUEST_PTERRITORYATTACKREPLAY {
    RECORD(20, 4482);
    AT(8, u64 me; u32 report);
};

union MSG_REQUEST_PTERRITORYTASKREWARD {
    RECORD(20, 4484);
    AT(8, u64 me; u8 order);
};
