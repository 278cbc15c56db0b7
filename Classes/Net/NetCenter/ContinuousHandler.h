// Day after day: rewards for buying diamonds several days in a row.
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"

union MSG_RESP_AC_TAG_CONTINUOUSCHARGE_INFO {
    RECORD(404, 6190);
    AT(4, u32 seconds; u64 owner);
    TEXT(144, 256, text);
    AT(400, u8 activity, state, isSeen, hasCharged);  // hasCharged: today
};

struct WIRE ContinuousCharge_GroupInfo {
    std::array<EventReward, 6> rewards;
    u8 rewardCount, id, isDone, filler;
};
static_assert(sizeof(ContinuousCharge_GroupInfo) == 52);

union MSG_RESP_AC_TAG_CONTINUOUSCHARGE_GROUPINFO {
    RECORD(536, 6189);
    AT(5, u8 count);
    AT(16, std::array<ContinuousCharge_GroupInfo, 10> groups);
};

union MSG_RESP_AC_CONTINUOUSCHARGE_UPDATE {
    RECORD(225, 6191);
    AT(5, u8 group);
    AT(224, u8 state);
};
