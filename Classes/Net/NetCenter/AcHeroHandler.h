// Friends of the road: rewards for having certain heroes.
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"

struct WIRE AC_Hero_Task {
    u16 progress;
    u8 isDone, isClaimed;
    u16 hero, goal;
    std::array<EventReward, 5> rewards;
    u8 id, rewardCount, filler[2];
};
// Six tasks follow the four bytes at 400 in message 6062: 404 + 6 * 52 = 716, the length of that
// record.
static_assert(sizeof(AC_Hero_Task) == 52);

union MSG_RESP_AC_TAG_HERO_INFO {
    RECORD(716, 6062);
    AT(4, u32 seconds; u64 owner);
    TEXT(144, 256, text);
    AT(400, u8 activity, state, count, isSeen; std::array<AC_Hero_Task, 6> tasks);
};

union MSG_RESP_AC_HERO_GAIN {
    RECORD(193, 6072);
    AT(4, u8 result, activity, task);
    AT(192, u8 isSeen);
};

// Both numbers are cut to a byte when sent, so they must lie within 0 and 255.
void RequestAcHeroGain(int activity, int task);

union MSG_REQUEST_ACHEROGAIN {
    RECORD(24, 6071);
    AT(16, u8 activity, task);
};
