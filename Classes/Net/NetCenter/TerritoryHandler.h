// War for the Forts, in which alliances fight for a valley.
#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"

// Twelve bytes: fifty forts from byte 196 end at 796, the size of the message on entering.
struct WIRE MsgTerritoryFort {
    u8 id, inBattle, countdown, filler3;  // countdown: seconds in which only the two sides may enter
    u32 attacker, owner;                  // alliances; 0: none
};

// Forty bytes, so four alliances from byte 36 end at 196, where the forts begin.
struct WIRE TerritoryConsortia {
    u32 id;
    std::array<char, 32> name;
    u8 banner, camp, filler38[2];  // camp: the alliance's fort
    std::string Name() const { return PlainText(TextOf(name)); }
};

struct WIRE ConsortiaBattlefieldInfo {
    u32 alliance, score;
};

// A hero of a line-up. `cell` is his place on the battleground, plus 1.
struct WIRE TerritoryPlace {
    u16 baseId;
    u8 filler2[10], hero, filler13[4], cell, filler18[6];
};
static_assert(sizeof(TerritoryPlace) == 24);

struct WIRE TerritoryLineup {
    u8 index, fort, target, mode, count, filler5;  // fort 0: the line-up isn't on the map
    u16 seconds;                                   // until the line-up arrives
    std::array<TerritoryPlace, 6> heroes;
    // Limits the count from the message to the six places there are: a count of 9 gives 6. Loops
    // over the heroes should use this, not `count`. The explicit size_t is needed because std::min
    // can't deduce one type from a u8 and a size_t.
    size_t size() const { return std::min<size_t>(count, heroes.size()); }
};
static_assert(sizeof(TerritoryLineup) == 152);

// Goes with a TerritoryLineup, kept apart from it in the messages. `count` is the raw number from
// the message, so a loop over `pets` has to stop at six.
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

// Used in the result of the war and in both rankings, so a new size would shift the rows of three
// messages.
struct WIRE TerritoryConsortiaRanker {
    u32 id;
    std::array<char, 32> name;
    u32 third, attack, points;
    u8 banner, rank, filler50[2];
    std::string Name() const { return PlainText(TextOf(name)); }
};
static_assert(sizeof(TerritoryConsortiaRanker) == 52);

// Serves both for the rows of a page and for the player's own entry after them.
struct WIRE TerritorySelfRanker {
    i64 user;
    std::array<char, 32> name;
    u32 attack, points;
    HeadInfo head;
    u32 alliance;
    std::string Name() const { return PlainText(TextOf(name)); }
};
static_assert(sizeof(TerritorySelfRanker) == 56);

// Three single bytes need no padding, so fifty entries from byte 18 end at 168.
struct FortInfo {  // numbers of line-ups in a fort
    u8 id, attackers, defenders;
};

// ---- fights that are watched

// A hero in the record of a fight for a territory.
struct WIRE TerritoryHero {
    u32 petSkillExp;
    u16 pet, petLevel;  // pet: its kind; 0: the hero has none
    u8 id, filler9;
    u16 baseId;
    u8 level, skillLevel;
    u16 talent;
    std::array<u16, 4> runes;
    u8 inscriptionLevel, position, fateLevel, protectorLevel;
    u16 topLevel;
    u8 campStarLevel, superPetGrade;
    SUPER_PET_ATTR_INFO superPetAttributes;
    EctypeSoulArms soulArms;
    u16 filler62;
};
static_assert(sizeof(TerritoryHero) == 64);

// Eight bytes: six of them from byte 860 end at 908, the end of the video.
struct WIRE TerritoryPlus {  // what a hero keeps from the last fight
    u8 hero, filler1;
    u16 energy;
    i32 hp;
};

// Has a size but no message number, because it is sent inside MSG_RESP_TERRITORY_WATCHEX. Its
// three lists adjoin: attackers from 92, defenders from 92 + 6 * 64 = 476, and what remains of the
// last fight from 476 + 384 = 860.
union TerritoryBattleVideoEx {
    RECORD(908);
    AT(0, u32 attacker, defender);  // alliances; 0: none
    AT(8, u16 id);
    AT(12, u32 seed);
    TEXT(16, 32, attackerName);
    TEXT(48, 32, defenderName);
    // plusSide 1: the attackers' side; npcLineup: the line-up that defends
    AT(80, u8 plusSide, npcLineup, attackersLeft, defendersLeft);
    AT(84, u8 attackerCount, defenderCount, plusCount, attackerPower, defenderPower, buff);
    LIST(92, TerritoryHero, 6, attackers, attackerCount);
    LIST(476, TerritoryHero, 6, defenders, defenderCount);
    LIST(860, TerritoryPlus, 6, plus, plusCount);
};

// The sums of bonuses that the heroes of both sides have, but for those that the video's levels give them.
struct WIRE TerritorySkins {
    struct WIRE Hero {
        HeroBonus add;
        u32 filler28;
    };
    u16 video;
    u8 filler2[6];
    std::array<Hero, 6> attackers, defenders;
};

// ---- the war

enum E_TerritoryStage : u8 { Territory_None = 0, Territory_Enrolling = 1, Territory_Running = 3, Territory_Over = 4 };

union MSG_RESP_TERRITORY_TIME {
    RECORD(34, 3201);
    AT(8, u64 isThere; u32 seconds);
    AT(24, u8 stage, filler24; u16 reward; std::array<u16, 3> enrolled);
};

union MSG_RESP_TERRITORY_ENTER {
    RECORD(796, 3205);
    AT(8, u64 isThere);
    AT(24, u8 result, map, rally, allianceCount, fortCount, revivals, interval, filler31; u32 nextRevival);
    LIST(36, TerritoryConsortia, 4, alliances, allianceCount);
    LIST(196, MsgTerritoryFort, 50, forts, fortCount);
};

union MSG_RESP_TERRITORY_BATTLEFIELDINFO {
    RECORD(48, 3250);
    // Always four rows, since the message carries no count.
    ROWS(16, ConsortiaBattlefieldInfo, 4, scores, 4);
};

union MSG_RESP_TERRITORY_LINEUP {
    RECORD(876, 3206);
    AT(8, u64 isThere; u8 count, deadCount);
    // Lies behind the line-ups, which take 4 * 152 = 608 bytes from 18 on. Of the 250 places,
    // deadCount tells how many are in use.
    AT(626, std::array<u8, 250> dead);
    LIST(18, TerritoryLineup, 4, lineups, count);
};

union MSG_RESP_TERRITORY_LINEUP_PETINFO {
    RECORD(516, 3239);
    AT(16, u8 count);
    LIST(20, TerritoryPetLineup, 4, lineups, count);
};

union MSG_RESP_TERRITORY_SET_LINEUP {
    RECORD(164, 3209);
    AT(16, u8 result, index, count, filler19; std::array<TerritoryPlace, 6> heroes);
};

union MSG_RESP_TERRITORY_UPDATE_LINEUP {
    RECORD(292, 3213);
    // The heroes and the pets of one line-up come together, 152 and 124 bytes, so both can be
    // replaced in one step.
    AT(16, TerritoryLineup lineup; TerritoryPetLineup pets);
};

union MSG_RESP_TERRITORY_MOVE {
    RECORD(20, 3211);
    AT(16, u8 result, index, target);
};

union MSG_RESP_TERRITORY_RALLY {
    RECORD(20, 3215);
    AT(16, u8 result, fort);
};

union MSG_RESP_TERRITORY_REBIRTHHERO {
    RECORD(270, 3244);
    AT(18, u8 result, count);
    // Has the same capacity of 250 as the list of the dead in MSG_RESP_TERRITORY_LINEUP.
    LIST(20, u8, 250, dead, count);
};

union MSG_RESP_TERRITORY_REBIRTHNUM_BUY {
    RECORD(20, 3246);
    AT(17, u8 result);
};

union MSG_RESP_TERRITORY_REBIRTHINFO {
    RECORD(24, 3248);
    AT(16, u8 revivals);
    AT(20, u32 nextRevival);
};

union MSG_RESP_TERRITORY_SELFARMYSTATUS {
    RECORD(20, 3234);
    AT(16, u8 index, kind, value);
};

union MSG_RESP_TERRITORY_UPDATE_FORT {
    RECORD(28, 3224);
    AT(16, MsgTerritoryFort fort);
};

union MSG_RESP_TERRITORY_FORTINFO {
    RECORD(168, 3233);
    AT(17, u8 count);
    LIST(18, FortInfo, 50, forts, count);
};

union MSG_RESP_TERRITORY_WATCHEX {
    RECORD(928, 3125);
    // The video begins at 20 and its 908 bytes end the record at 928, so its size can't change
    // without this one.
    AT(16, u8 hasEnded, fort, count, isFinal; TerritoryBattleVideoEx video);
};

union MSG_RESP_TERRITORY_WATCH_HEROADDATTR {
    RECORD(408, 3126);
    AT(16, TerritorySkins skins);
};

union MSG_RESP_TERRITORY_RESULT {
    RECORD(228, 3225);
    AT(8, u64 isThere; u8 count);
    LIST(20, TerritoryConsortiaRanker, 4, rankers, count);
};

union MSG_RESP_TERRITORY_CONSORTIA_RANK {
    RECORD(544, 3219);
    AT(16, u8 result, filler17; u16 page, count);
    LIST(24, TerritoryConsortiaRanker, 10, rankers, count);
};

union MSG_RESP_TERRITORY_BATTLEFIELD_RANK {
    RECORD(850, 3221);
    AT(16, u8 result, allianceCount; u16 page, total);
    AT(792, TerritorySelfRanker own; u16 ownRank);
    LIST(24, TerritoryConsortiaRanker, 4, alliances, allianceCount);
    // The number of rows isn't sent but follows from the total: with 23 players, page 2 has 23 -
    // 20 = 3 rows. Pages therefore count from 0, and a page past the end gives a negative number.
    ROWS(232, TerritorySelfRanker, 10, rankers, i64(total) - page * 10);
};

union MSG_RESP_TERRITORY_ENROLL {
    RECORD(17, 3203);
    AT(16, u8 result);
};

union MSG_RESP_TERRITORY_REWARD {
    RECORD(21, 3223);
    AT(20, u8 result);
};

// One layout for two messages, to set a line-up and to sync it, so the sender has to choose the
// number. The heroes start at 22, right behind the count, where the answer 3209 has them at 20.
union MSG_REQUEST_TERRITORY_SET_LINEUP {
    RECORD(166, 3208, 3237);
    AT(8, u64 me; u32 alliance; u8 index, count; std::array<TerritoryPlace, 6> heroes);
};

union MSG_REQUEST_TERRITORY_WATCH_LOG {
    RECORD(448, 3123);
    AT(8, u64 me; u32 alliance, attacker, defender; u8 fort);
    // A block of 416 raw bytes from 32 to the end of the record; the sender passes it on without
    // reading it.
    AT(32, std::array<u8, 416> video);
};

void RequestTerritoryTime();
void RequestTerritoryEnroll(int slot);  // slot: from 1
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

union MSG_REQUEST_TERRITORYENROLL {
    RECORD(98, 3202);
    AT(8, u64 me);
    // The slot is the last byte of the record, and bytes 16 to 96 have no name here.
    AT(97, u8 slot);
};

union MSG_REQUEST_TERRITORYMOVE {
    RECORD(23, 3210);
    AT(8, u64 me; u32 alliance; u8 lineup, fort, reinforces);
};

union MSG_REQUEST_TERRITORYUPDATELINEUP {
    RECORD(21, 3212);
    AT(8, u64 me; u32 alliance; u8 lineup);
};

union MSG_REQUEST_TERRITORYRALLY {
    RECORD(21, 3214);
    AT(8, u64 me; u32 alliance; u8 fort);
};

union MSG_REQUEST_TERRITORYFORTINFO {
    RECORD(20, 3232);
    AT(8, u64 me; u32 alliance);
};

union MSG_REQUEST_TERRITORYWATCH {
    RECORD(24, 3124);
    AT(8, u64 me; u32 alliance; u8 fort, filler21; u16 video);
};

union MSG_REQUEST_TERRITORYCONSORTIARANK {
    RECORD(24, 3218);
    AT(8, u64 me);
    AT(20, u8 kind, filler21; u16 page);
};

union MSG_REQUEST_TERRITORYBATTLEFIELDRANK {
    RECORD(24, 3220);
    // The alliance is an i32 here, not a u32 as elsewhere, because the sender passes an int, which
    // braces wouldn't convert to a u32.
    AT(8, u64 me; i32 alliance; u8 kind, filler21; u16 page);
};

union MSG_REQUEST_TERRITORYRESPAWNHERO {
    RECORD(20, 3243);
    AT(8, u64 me; u8 hero, paid);
};

union MSG_REQUEST_TERRITORYBUYRESPAWN {
    RECORD(20, 3245);
    AT(8, u64 me; u8 count);
};
