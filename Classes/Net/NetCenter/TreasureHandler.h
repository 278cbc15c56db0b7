// Digging for treasures.
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"

void RequestAcTreasureBegin(int activity, int count);  // count: digs at once; 0: the free one

union MSG_RESP_AC_TAG_TREASURE_INFO {
    // The record's length comes first, then the message id, the same one that RESP routes by.
    RECORD(28, 6091);
    AT(4, u32 seconds);
    AT(16, u32 freeIn; u16 price, priceOfTen; u8 hasFree, activity, state, isSeen);
};

union MSG_RESP_AC_TAG_TREASURE_TEXT {
    RECORD(657, 6090);
    TEXT(401, 128, one);
    TEXT(529, 128, ten);
};

union MSG_RESP_AC_TREASURE_BEGIN {
    RECORD(234, 6093);
    AT(4, u32 freeIn);
    AT(20, u8 activity, result, hasFree, count, digs, isSeen);
    // Ten rewards of 8 bytes from offset 154 end at 234, the record's length.
    LIST(154, EventReward, 10, rewards, count);
};

union MSG_REQUEST_ACTREASUREBEGIN {
    RECORD(28, 6092);
    AT(26, u8 activity, count);
};
