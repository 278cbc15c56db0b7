// Funds. The hero fund pays day by day; the growth funds pay at each stage that the player reaches.
#pragma once
#include "Classes/Net/Record.h"

struct WIRE Fund {
    u8 id, isBought;
    u16 reached, claimed, claimedPaid;  // stages
    u32 filler;
};

union MSG_RESP_FUND_INFO {
    RECORD(256);
    AT(4, i32 count);
    LIST(16, Fund, 20, funds, count);
};

union MSG_RESP_FUND_SYNC {
    RECORD(16);
    AT(4, Fund fund);
};

union MSG_RESP_FUND_REWARD {
    RECORD(6);
    AT(4, u8 result, isPurchase);
};

void RequestFundInfo();
void RequestFundGain(int fund);
void RequestFundStage(int fund, int stage);
