/*
 * Lays out the first-charge answers and the claim request byte by byte, and declares the functions
 * that send the requests.
 */
#pragma once
#include "Classes/Net/Record.h"

struct WIRE ChargeTier {
    i32 price;
    i32 percent;  // below 0: the discount
};

union MSG_RESP_FIRSTCHARGE_INFO {
    RECORD(52, 1979);
    AT(4, u8 isOpen, filler, isEarned, isClaimed, chapter, isChapterClaimed, bought, claimed);  // the last two: tiers
    // Three tiers of 8 bytes take up 24 to 47, so markedChapter at 49 stays clear of them.
    AT(24, std::array<ChargeTier, 3> tiers);
    AT(49, u8 markedChapter);
};

union MSG_RESP_UPDATE_FIRSTCHARGE_INFO {
    RECORD(13, 1981);
    AT(5, u8 result, isOpen, isEarned, isClaimed, chapter, isChapterClaimed, bought, claimed);
};

enum E_ChargeGain : u8 { Gain_Base, Gain_Chapter, Gain_Tier };

void RequestFirstChargeInfo();
void RequestFirstChargeGain(int kind, int tier);

union MSG_REQUEST_FIRSTCHARGEGAIN {
    RECORD(12, 1980);
    AT(8, u8 kind, tier);
};
