// Gifts for holidays. Each gift can be taken once.
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"

union MSG_RESP_HOLIDAYGIFT_INFO {
    RECORD(702, 6106);
    AT(4, u32 seconds; u8 holiday, icon, picture, rewardCount);
    TEXT(12, 128, title);
    TEXT(140, 512, text);
    LIST(652, LargeReward, 6, rewards, rewardCount);
    AT(701, u8 isLast);  // the last gift of several that are sent together
};

union MSG_RESP_HOLIDAYGIFT_GET {
    RECORD(10, 6108);
    AT(8, u8 result, holiday);
};

void RequestHolidayGiftGet(int holiday);

union MSG_REQUEST_HOLIDAYGIFTGET {
    RECORD(9, 6107);
    AT(8, u8 holiday);
};
