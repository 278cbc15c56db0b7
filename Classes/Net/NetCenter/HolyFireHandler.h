// Holy Fire: an alliance climbs a mountain of flames, builds its defence, and robs other alliances.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"

enum E_FlameRequest : u8 {
    Flame_Overview = 0,
    Flame_Difficulty = 1,  // chooses the difficulty
    Flame_Lend = 2,        // lends a hero to the alliance
    Flame_Ally = 3,        // asks for another member's hero
    Flame_Silent = 4,      // only in answers: the client hasn't asked
};
void RequsetFlameInfoNew(int kind, int difficulty, int hero);

union MSG_RESP_FLAME_INFO_NEW {
    RECORD(212, 2425);
    static constexpr u8 NoDifficulty = 255;
    AT(4, u8 result, difficulty; u16 lentHero);
    AT(16, u32 lineUpKey, seconds; u8 openDifficulties, kind, stage, takesPart, filler28, attacks; u16 fires, level);
    AT(36, u32 flames);  // the alliance's flames
    AT(120, MSG_BATTLE_HERO_INFO ally);
    bool HasDifficulty() const { return difficulty != NoDifficulty; }
};

union MSG_RESP_FLAME_DATA_SYNC {
    RECORD(1024, 2437);
    AT(4, u8 attacks);
    AT(16, u32 fires, flames; u16 level);
    AT(29, u8 count);
    LIST(30, u16, 255, used, count);  // heroes that have fought
};

struct WIRE FlameAssistHero {  // a hero lent by another member
    u8 filler0[32];
    u16 baseId, talent, topLevel;
    u8 level, isFree;
    u16 id;
};
static_assert(sizeof(FlameAssistHero) == 42);

union MSG_RESP_FLAME_ASSIST_HERO_INFO {
    RECORD(1024, 2426);
    AT(4, u8 isLast, count, isFirst);
    LIST(16, FlameAssistHero, 24, heroes, count);
};

// The defenders of a level or of a player.
union MSG_RESP_FLAME_HERO_INFO {
    RECORD(1024, 2427);
    static constexpr u8 Battle = 101;  // purpose: the battle that begins
    AT(5, u8 usedCount, count, purpose);
    AT(16, i64 owner);
    LIST(24, u16, 100, used, usedCount);
    LIST(224, MSG_BATTLE_HERO_INFO, 8, heroes, count);
};

struct WIRE MsgFlameGuildInfo {
    i32 alliance;
    std::array<char, 32> name;
    u32 flames;
    i32 banner;
};

union MSG_RESP_FLAME_GUILD_INFO {
    RECORD(1024, 2429);
    AT(4, u8 count, isLast, isFirst);
    LIST(16, MsgFlameGuildInfo, 22, alliances, count);
};

struct WIRE MsgFlameGuildMemberInfo {
    i64 user;
    std::array<char, 32> name;
    i32 skin;  // look of the city's ground
    u32 fires;
    u16 figure;  // look of the city
    u8 level, filler51;
    HeadInfo head;
};
static_assert(sizeof(MsgFlameGuildMemberInfo) == 56);

void RequestFlameGuildMemberInfo(int alliance);
union MSG_RESP_FLAME_GUILD_MEMBER_INFO {
    RECORD(1024, 2431);
    AT(4, i32 alliance);
    AT(17, u8 count, isLast);
    LIST(24, MsgFlameGuildMemberInfo, 17, members, count);
};

// ---- battles

union MSG_REQUEST_FLAME_PLUNDER_BATTLE {
    RECORD(676, 2432);
    AT(8, u64 me; i64 target; u8 count, isPlunder);
    LIST(32, MSG_BATTLE_HERO_INFO, 7, heroes, count);  // only the ids are set
};
void RequestFlamePlunderBattle(MSG_REQUEST_FLAME_PLUNDER_BATTLE& request);

union MSG_RESP_FLAME_PLUNDER_BATTLE {
    RECORD(1024, 2433);
    AT(4, i32 report);
    AT(8, i64 team);
    AT(16, i64 target);                    // a level of the fire, or the plundered player
    AT(28, u16 reward; u8 result, count);  // result 0: the battle begins
    AT(32, u8 kind);
    static constexpr u8 Player = 1;  // kind: a player is plundered
    AT(40, std::array<u32, 2> buffs);
    LIST(48, MSG_BATTLE_HERO_INFO, 10, heroes, count);
};

// A duel of two heroes: the player's own hero by his id, the other one with his attributes.
union MSG_RESP_FLAME_DEFEND {
    RECORD(132);
    AT(16, i32 ownHero);
    AT(24, i64 owner; i32 id; u16 baseId, level, skillLevel, talent; u8 superPetGrade, inscriptionLevel;
       std::array<u16, 4> runes; u8 filler54, campStarLevel);
    AT(60, u32 petSkillExp; u16 pet, petLevel; EctypeSoulArms soulArms; u8 fateLevel, protectorLevel; u16 topLevel;
       SUPER_PET_ATTR_INFO superPetAttributes; u16 filler102; HeroBonus skin);
};

struct WIRE MSG_GVG_FLAME_REPORT_TEMP {
    u32 id;  // also the id of the battle's video
    i32 seconds;
    i64 user;  // the opponent
    std::array<char, 32> name;
    u8 filler48[32];
    std::array<char, 144> battle;
    u8 result, isDefence;
    u16 lost;  // fires that were lost
    HeadInfo head;
    u8 filler232[8];
};
static_assert(sizeof(MSG_GVG_FLAME_REPORT_TEMP) == 240);

void RequestGVGBattleReport(int list);  // list 0: own reports, 1: the alliance's, 3: those of the Holy Fire
union MSG_RESP_GVG_FLAME_REPORT {
    RECORD(1024, 2440);
    AT(4, u8 count, isLast, isFirst);
    LIST(16, MSG_GVG_FLAME_REPORT_TEMP, 4, reports, count);
};

// ---- the defence

enum E_FlameLayout : u8 { FlameLayout_See = 1, FlameLayout_Copy = 100 };
void RequestBattleBuildInfo(i64 owner, E_FlameLayout kind);
union MSG_RESP_BATTLE_BUILDINFO {
    RECORD(1024, 2438);
    AT(4, u8 isFirst);
    AT(6, u8 count, isLast; i64 silentFor, owner);  // silentFor: the player who needn't be shown this
    LIST(24, BuildInfoEntry, 62, buildings, count);
};

void RequestFlameSetHeroBase(int building, int hero);  // hero -1: removes the posted hero
union MSG_RESP_FLAME_SETHEROBASE {
    RECORD(116, 2435);
    AT(4, u8 result);
    AT(16, i32 building, hero; MSG_BATTLE_HERO_INFO record);
};

union MSG_REQUEST_FLAMEINFONEW {
    RECORD(12, 2423);
    AT(8, u8 kind, difficulty; u16 hero);
};

union MSG_REQUEST_FLAMEGUILDMEMBERINFO {
    RECORD(20, 2430);
    AT(8, u64 me; i32 alliance);
};

union MSG_REQUEST_FLAMESETHEROBASE {
    RECORD(312, 2434);
    AT(8, u64 me; i32 building, hero);
};

union MSG_REQUEST_BATTLEBUILDINFO {
    RECORD(32, 2439);
    AT(8, u64 me; i64 owner; u8 kind);
};

union MSG_REQUEST_GVGBATTLEREPORT {
    RECORD(24, 4331);
    AT(8, u64 me; u8 list, war);
};
