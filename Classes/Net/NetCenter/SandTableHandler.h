// The sand table.
#pragma once
#include "Classes/Net/NetCenter/BattleHero.h"

void RequestSandTableSpNumByAds();
void RequestSandTableBattle(int monster);
void RequestSandTablePlayer(i64 target, int field);
void RequestSTBossAttack(u8 kind, i64 boss, const std::vector<int>& heroes);
void RequestSandTableBossHp(int left);

// ---- for credit

void RequestAddSpNum();               // its energy
void RequestSandTableBattleSnatch();  // a lost battle counts as won
void RequestSandTableLvlQuickUp();

union MSG_RESP_SANDTABLEPLAYER {
    RECORD(16);
    AT(4, i32 result; i64 owner);
};

union MSG_RESP_SAND_TABLE_BOSS_NEW {
    RECORD(1024);
    AT(4, u8 result, filler, count);
    AT(8, u16 value);
    LIST(160, MSG_BATTLE_HERO_INFO, 9, heroes, count);
};

union MSG_RESP_SAND_TABLE_BATTLE_RESULT {
    RECORD(44);
    struct WIRE Outcome {
        i32 first;
        u16 second;
        u8 third;
    };
    AT(6, u8 isFinal, filler; Outcome outcome; u8 filler2; std::array<u8, 24> rewards);
    AT(40, u8 kind);
};

union MSG_RESP_SAND_TABLE_BATTLE_SNATCH {
    RECORD(40);
    AT(4, u8 result);
    AT(8, MSG_RESP_SAND_TABLE_BATTLE_RESULT::Outcome outcome; u8 filler; std::array<u8, 24> rewards);
};

// How a friend stands against its boss, in two messages.
struct WIRE FriendLineupHero {
    i32 exp;
    u32 skillExp, filler8;
    u16 baseId;
    u8 id, filler15;
    u16 talent;
    u8 filler18, place;
    u8 filler20[20];
};
struct WIRE FriendLineupPet {
    u16 baseId, filler2, hero;
    u8 filler6[30];
};

union MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO {
    RECORD(716);
    AT(16, i64 user; i32 count);
    LIST(28, FriendLineupHero, 9, heroes, count);
    AT(388, u8 petCount);
    LIST(392, FriendLineupPet, 9, pets, petCount);
};

struct WIRE FriendLineupFate {
    u16 hero;
    u8 level, filler;
};
struct WIRE FriendLineupSkin {
    HeroBonus bonus;
    u16 hero, filler;
};
struct WIRE FriendLineupProtector {
    u16 hero;
    u8 level, filler3, campStarLevel, filler5;
};

union MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX {
    RECORD(609);
    AT(16, i64 user);
    AT(224, u8 fateCount);
    LIST(226, FriendLineupFate, 9, fates, fateCount);
    LIST(264, FriendLineupSkin, 9, skins, skinCount);
    AT(552, u8 skinCount);
    LIST(554, FriendLineupProtector, 9, protectors, protectorCount);
    AT(608, u8 protectorCount);
};
