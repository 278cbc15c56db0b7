// The alliances' war for forts.
#pragma once
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"

struct WIRE MsgTerritoryFort {
    u8 id, inBattle, countdown, filler3;  // countdown: seconds in which only both sides may go there
    u32 attacker, owner;                  // alliances; 0: nobody's
};

struct WIRE TerritoryConsortia {
    u32 id;
    std::array<char, 32> name;
    u8 banner, camp, filler38[2];  // camp: a fort
    std::string Name() const { return PlainText({name.data(), strnlen(name.data(), name.size())}); }
};

struct WIRE ConsortiaBattlefieldInfo {
    u32 alliance, score;
};

// The cell is the place on the battleground, and one more.
struct WIRE TerritoryPlace {
    u16 baseId;
    u8 filler2[10], hero, filler13[4], cell, filler18[6];
};
static_assert(sizeof(TerritoryPlace) == 24);

struct WIRE TerritoryLineup {
    u8 index, fort, target, mode, count, filler5;  // fort: 0: not on the map
    u16 seconds;                                   // of its march
    std::array<TerritoryPlace, 6> heroes;
    size_t size() const { return std::min<size_t>(count, heroes.size()); }
};
static_assert(sizeof(TerritoryLineup) == 152);

struct WIRE TerritoryPetLineup {
    struct WIRE Pet {
        u8 filler0[4];
        u16 pet;
        u8 filler6[2], hero, filler9[11];
    };
    u8 index, count, filler2[2];
    std::array<Pet, 6> pets;
};
static_assert(sizeof(TerritoryPetLineup) == 124);

struct WIRE TerritoryConsortiaRanker {
    u32 id;
    std::array<char, 32> name;
    u32 third, attack, points;
    u8 banner, rank, filler50[2];
    std::string Name() const { return PlainText({name.data(), strnlen(name.data(), name.size())}); }
};
static_assert(sizeof(TerritoryConsortiaRanker) == 52);

struct WIRE TerritorySelfRanker {
    i64 user;
    std::array<char, 32> name;
    u32 attack, points;
    HeadInfo head;
    u32 alliance;
    std::string Name() const { return PlainText({name.data(), strnlen(name.data(), name.size())}); }
};
static_assert(sizeof(TerritorySelfRanker) == 56);

struct FortInfo {  // how many stand there
    u8 id, attackers, defenders;
};

// ---- the war

enum E_TerritoryStage : u8 { Territory_None = 0, Territory_Enrolling = 1, Territory_Running = 3, Territory_Over = 4 };

union MSG_RESP_TERRITORY_TIME {
    RECORD(34);
    AT(8, u64 isThere; u32 seconds);
    AT(24, u8 stage, filler24; u16 reward; std::array<u16, 3> enrolled);
};

union MSG_RESP_TERRITORY_ENTER {
    RECORD(796);
    AT(8, u64 isThere);
    AT(24, u8 result, map, rally, allianceCount, fortCount, revivals, interval, filler31; u32 nextRevival);
    LIST(36, TerritoryConsortia, 4, alliances, allianceCount);
    LIST(196, MsgTerritoryFort, 50, forts, fortCount);
};

union MSG_RESP_TERRITORY_BATTLEFIELDINFO {
    RECORD(48);
    LIST(16, ConsortiaBattlefieldInfo, 4, scores, 4);
};

union MSG_RESP_TERRITORY_LINEUP {
    RECORD(876);
    AT(8, u64 isThere; u8 count, deadCount);
    AT(626, std::array<u8, 250> dead);
    LIST(18, TerritoryLineup, 4, lineups, count);
};

union MSG_RESP_TERRITORY_LINEUP_PETINFO {
    RECORD(516);
    AT(16, u8 count);
    LIST(20, TerritoryPetLineup, 4, lineups, count);
};

union MSG_RESP_TERRITORY_SET_LINEUP {
    RECORD(164);
    AT(16, u8 result, index, count, filler19; std::array<TerritoryPlace, 6> heroes);
};

union MSG_RESP_TERRITORY_UPDATE_LINEUP {
    RECORD(292);
    AT(16, TerritoryLineup lineup; TerritoryPetLineup pets);
};

union MSG_RESP_TERRITORY_MOVE {
    RECORD(20);
    AT(16, u8 result, index, target);
};

union MSG_RESP_TERRITORY_RALLY {
    RECORD(20);
    AT(16, u8 result, fort);
};

union MSG_RESP_TERRITORY_REBIRTHHERO {
    RECORD(270);
    AT(18, u8 result, count);
    LIST(20, u8, 250, dead, count);
};

union MSG_RESP_TERRITORY_REBIRTHNUM_BUY {
    RECORD(20);
    AT(17, u8 result);
};

union MSG_RESP_TERRITORY_REBIRTHINFO {
    RECORD(24);
    AT(16, u8 revivals);
    AT(20, u32 nextRevival);
};

union MSG_RESP_TERRITORY_SELFARMYSTATUS {
    RECORD(20);
    AT(16, u8 index, kind, value);
};

union MSG_RESP_TERRITORY_UPDATE_FORT {
    RECORD(28);
    AT(16, MsgTerritoryFort fort);
};

union MSG_RESP_TERRITORY_FORTINFO {
    RECORD(168);
    AT(17, u8 count);
    LIST(18, FortInfo, 50, forts, count);
};

union MSG_RESP_TERRITORY_WATCHEX {
    RECORD(928);
    AT(16, u8 hasEnded, fort, count, isFinal; TerritoryBattleVideoEx video);
};

union MSG_RESP_TERRITORY_WATCH_HEROADDATTR {
    RECORD(408);
    AT(16, TerritorySkins skins);  // its first number is the video's
};

union MSG_RESP_TERRITORY_RESULT {
    RECORD(228);
    AT(8, u64 isThere; u8 count);
    LIST(20, TerritoryConsortiaRanker, 4, rankers, count);
};

union MSG_RESP_TERRITORY_CONSORTIA_RANK {
    RECORD(544);
    AT(16, u8 result, filler17; u16 page, count);
    LIST(24, TerritoryConsortiaRanker, 10, rankers, count);
};

union MSG_RESP_TERRITORY_BATTLEFIELD_RANK {
    RECORD(850);
    AT(16, u8 result, allianceCount; u16 page, total);
    AT(792, TerritorySelfRanker own; u16 ownRank);
    LIST(24, TerritoryConsortiaRanker, 4, alliances, allianceCount);
    LIST(232, TerritorySelfRanker, 10, rankers, i64(total) - page * 10);
};

union MSG_RESP_TERRITORY_ENROLL {
    RECORD(17);
    AT(16, u8 result);
};

union MSG_RESP_TERRITORY_REWARD {
    RECORD(21);
    AT(20, u8 result);
};

union MSG_REQUEST_TERRITORY_SET_LINEUP {
    RECORD(166);
    AT(8, u64 user; u32 alliance; u8 index, count; std::array<TerritoryPlace, 6> heroes);
};

union MSG_REQUEST_TERRITORY_WATCH_LOG {
    RECORD(448);
    AT(8, u64 user; u32 alliance, attacker, defender; u8 fort);
    AT(32, std::array<u8, 416> video);
};

void RequestTerritoryTime();
void RequestTerritoryEnroll(int slot);  // from 1
void RequestTerritoryEnter();
void RequestTerritoryExit();
void RequestTerritoryInfo();
void RequestTerritorySetLineup(MSG_REQUEST_TERRITORY_SET_LINEUP& request);
void RequestTerritorySyncLineup(MSG_REQUEST_TERRITORY_SET_LINEUP& request);
void RequestTerritoryMove(u8 lineup, u8 fort, bool reinforces);
void RequestTerritoryUpdateLineup(u8 lineup);
void RequestTerritoryRally(u8 fort);
void RequestTerritoryFortInfo();
void RequestTerritoryWatch(u8 fort, u16 video);
void RequestTerritoryWatchLog(MSG_REQUEST_TERRITORY_WATCH_LOG& request);
void RequestTerritoryConsortiaRank(u8 kind, int page);
void RequestTerritoryBattleFieldRank(u8 kind, int page, int alliance);
void RequestTerritoryReward();
void RequestTerritoryRespawnHero(int hero, int paid);
void RequestTerritoryBuyRespawn(int count);
void RequestTerritoryRespawnInfo();
