/*
 * Lays out the red challenge's messages byte by byte and declares the functions that ask for them.
 * One state record serves both the full info and the later updates.
 */
#pragma once
#include "Classes/Net/NetCenter/CampBossHandler.h"

enum E_RedChallengeDeal : u8 { RedDeal_OtherBoss, RedDeal_Attempt, RedDeal_BossAnew };

void RequestRedChallengeInfo();
void RequestRedChallengeRefresh(u8 operation);  // an E_RedChallengeDeal
void RequestRedChallengeBattle();
void RequestRedChallengeBattleResult(u32 left, u32 full, bool isDead);

struct WIRE RedChallengeBoss {
    u16 hero, isFought;
    u8 level, filler5;
    u16 talent, posy, rune, soulArmsSkill, filler14;
};

struct WIRE RedChallengeState {
    u16 used, bought;  // both: attempts today
    u8 refreshes, level, isOn, filler7;
    RedChallengeBoss boss;
    u32 hp, maxHP;  // the boss's, once he was fought
};
// 4 bytes of attempts, 4 of small fields, 16 for the boss and 8 of hit points. Both messages below
// carry the record whole, so a new size would break their layout.
static_assert(sizeof(RedChallengeState) == 32);

union MSG_RESP_RED_CHALLENGE_INFO {
    RECORD(56, 3631);
    AT(4, u32 seconds);
    // The theme takes bytes 20 to 23 and the state 24 to 55, which fills the record's 56.
    AT(20, i32 theme; RedChallengeState state);
};

union MSG_RESP_RED_CHALLENGE_UPDATE {
    RECORD(36, 3632);
    AT(4, RedChallengeState state);
};

union MSG_RESP_RED_CHALLENGE_REFRESH {
    RECORD(6, 3634);
    AT(4, u8 result, operation);
};

union MSG_RESP_RED_CHALLENGE_BATTLE {
    RECORD(72, 3636);
    AT(4, u8 result);
    AT(8, GuildBossHero boss);
};

union MSG_RESP_RED_CHALLENGE_BATTLE_RESULT {
    RECORD(8, 3638);
    AT(5, u8 isWon; u16 level);  // from 1
};

union MSG_REQUEST_REDCHALLENGEREFRESH {
    RECORD(9, 3633);
    AT(8, u8 operation);
};

union MSG_REQUEST_REDCHALLENGEBATTLERESULT {
    RECORD(25, 3637);
    AT(16, u32 left, full; u8 isDead);
};
