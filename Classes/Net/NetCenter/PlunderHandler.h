#pragma once
#include "Classes/Net/Record.h"

union MSG_RESP_PLUNDER_REWARD {
    enum : u8 { Refused = 2 };
    RECORD(12, 2325);
    AT(4, u8 state);
    AT(6, u8 taken);  // a bit for each of today's gifts
    AT(8, i32 times);
};

void RequestPlunderReward(int gift);  // gift: from 1

union MSG_REQUEST_PLUNDERREWARD {
    RECORD(12, 2324);
    AT(8, i32 gift);
};
