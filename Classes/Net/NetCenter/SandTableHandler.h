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
