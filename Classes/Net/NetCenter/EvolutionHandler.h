#pragma once
#include "Classes/Net/Record.h"

// The dragons' event.

void RequestEvolutionBPBuyVip();
void RequestEvolutionBuyGift(int gift);

struct WIRE EvolutionAchieve {
    u8 id, filler, state, filler2;  // 1: reached, 2: claimed
};
struct WIRE EvolutionGift {
    u8 id, bought;
};

union MSG_RESP_AC_EVOLUTION_INFO {
    RECORD(212);
    AT(4, u32 seconds);  // until it is over
    AT(16, u8 state, isSeen; u16 strength);
    AT(24, u32 score, best);
    AT(36, i32 points; u32 untilStrength);
    AT(49, u8 normalClaimed, seniorClaimed, hasPass);
    AT(53, u8 passClass, achievementCount);
    AT(58, u8 kind);  // of update
    LIST(60, EvolutionAchieve, 20, achievements, achievementCount);
    AT(140, i8 board[16]);  // 0: empty, else the dragon's level
    AT(200, u8 giftCount);
    LIST(156, EvolutionGift, 22, gifts, giftCount);
};
