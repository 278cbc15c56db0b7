// The battle of the alliances: a season in which each meets four others, and their members attack each other's cities.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Net/Record.h"

struct WIRE ConsortiaBattleOpponentConsortia {
    u32 id, score, power;
    std::array<char, 32> name;
    u8 banner;
    std::array<u8, 3> filler45;
};

struct WIRE ConsortiaBattleMember {
    i64 user;
    std::array<char, 32> name;
    u32 power, filler44;
};

struct WIRE ConsortiaBattleRank {
    i64 user;
    std::array<char, 32> name;
    i32 power, score;
    HeadInfo head;
    u16 rank, filler54;
};

struct WIRE ConsortiaBattleReport {
    std::array<char, 32> alliance;  // the attacker's
    std::array<char, 40> name;
    i32 seconds;  // seconds since the attack
    u32 points;   // points for a defence that held; 0: the city fell
    u8 result, isSeen, banner;
    std::array<u8, 5> filler83;
};

union MSG_RESP_CONSORTIA_BATTLE_TIME {
    RECORD(33, 3101);
    AT(8, i64 user);
    AT(28, u32 seconds; u8 phase);  // seconds: left of the phase; phase 1: the battle runs
};

union MSG_RESP_CONSORTIA_BATTLE_INFO {
    RECORD(304, 3103);
    AT(8, i64 user; i32 alliancePoints, ownPoints, reward; u8 status, used, beatenCount);  // status 0: takes part
    LIST(32, i64, 10, beaten, beatenCount);
    ROWS(112, ConsortiaBattleOpponentConsortia, 4, opponents, 4);
};

union MSG_RESP_CONSORTIA_BATTLE_INFO_INACTIVE {  // the last season's result
    RECORD(224, 3116);
    AT(8, i64 user; i32 alliancePoints, ownPoints);
    AT(28, u8 status);
    ROWS(32, ConsortiaBattleOpponentConsortia, 4, opponents, 4);
};

union MSG_RESP_CONSORTIA_BATTLE_RANK {  // a page of an alliance's members, in this season or the last
    RECORD(640, 3105, 3118);
    static constexpr int PageSize = 10;
    AT(16, u32 alliance; u8 result, page, count);  // count: of members on all pages
    AT(584, ConsortiaBattleRank own);
    int pages() const { return (count + PageSize - 1) / PageSize; }
    ROWS(24, ConsortiaBattleRank, 10, rows, count - PageSize * page);
};

union MSG_RESP_CONSORTIA_BATTLE_MEMBER {  // a part of the list of members
    RECORD(984, 3107);
    AT(20, u8 result, count, isLast);
    LIST(24, ConsortiaBattleMember, 20, members, count);
};

union MSG_RESP_CONSORTIA_BATTLE {
    RECORD(29, 3109);
    AT(16, i64 user; i32 stake; u8 result);
};

union MSG_RESP_CONSORTIA_BATTLE_RESULT {
    RECORD(24, 3110);
    AT(16, u8 stars, counts);  // counts: the season still runs
    AT(20, i32 points);
};

union MSG_RESP_CONSORTIA_BATTLE_REPORT {
    RECORD(892, 3120);
    AT(4, u8 isLast, count);
    AT(888, u16 held, lost);  // numbers of all attacks
    LIST(8, ConsortiaBattleReport, 10, reports, count);
};

union MSG_RESP_CONSORTIA_BATTLE_REWARD {
    RECORD(44, 3113);
    AT(4, u8 result);
};

constexpr u8 OwnPage = 255;

void RequestConsortiaBattleTime();
void RequestConsortiaBattleInfo();
void RequestConsortiaBattleRank(u32 alliance, u8 page);  // page: may be OwnPage
void RequestConsortiaBattleMember(u32 alliance);
void RequestConsortiaBattle(i64 member, bool revives);  // attacks an opponent's city
void RequestConsortiaBattleInfoInactive();
void RequestConsortiaBattleRankInactive(u32 alliance, u8 page);
void RequestConsortiaBattleReport();

union MSG_REQUEST_CONSORTIABATTLERANK {
    RECORD(21, 3104);
    AT(8, u64 me; u32 alliance; u8 page);
};

union MSG_REQUEST_CONSORTIABATTLEMEMBER {
    RECORD(20, 3106);
    AT(8, u64 me; u32 alliance);
};

union MSG_REQUEST_CONSORTIABATTLE {
    RECORD(25, 3108);
    AT(8, u64 me; i64 member; u8 revives);
};

union MSG_REQUEST_CONSORTIABATTLERANKINACTIVE {
    RECORD(21, 3117);
    AT(8, u64 me; u32 alliance; u8 page);
};
