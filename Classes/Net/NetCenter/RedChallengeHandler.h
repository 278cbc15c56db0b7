#pragma once
#include "Classes/Net/Record.h"

void RequestRedChallengeInfo();
void RequestRedChallengeRefresh(u8 operation);  // 0 another boss, 1 one more attempt, 2 the boss anew
void RequestRedChallengeBattle();
void RequestRedChallengeBattleResult(u32 left, u32 full, bool isDead);

union MSG_RESP_RED_CHALLENGE_BATTLE {
    RECORD(1024);
    AT(4, u8 result);
};
