// The mine cave: each dig brings rewards and boxes, and a number of digs brings one more reward.
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"

// An item in the lists of possible rewards.
struct WIRE AC_Prop_Info {
    u16 amount, id;
};

template <size_t Room>
std::vector<TypeResInfoBig> RewardsOf(const std::array<AC_Prop_Info, Room>& items, size_t count) {
    std::vector<TypeResInfoBig> all;
    for (size_t i = 0; i < std::min(count, Room); ++i) all.push_back({GoodsKind::Item, items[i].id, items[i].amount});
    return all;
}

struct WIRE ACMCCumRewardInfo {
    std::array<AC_Prop_Info, 7> items;
    u16 goal;  // number of digs
    u8 count, filler;
};
static_assert(sizeof(ACMCCumRewardInfo) == 32);

struct WIRE ACMCBoxRewardInfo {
    std::array<AC_Prop_Info, 10> items;
    u8 count, grade, filler[2];  // grade: 1 is the best
};
static_assert(sizeof(ACMCBoxRewardInfo) == 44);

enum E_MineCaveState : u8 { MineCave_Running, MineCave_Over, MineCave_Changed, MineCave_Ended };
enum E_MineCaveGoal : u8 { MineCaveGoal_Open, MineCaveGoal_Reached, MineCaveGoal_None };  // None: all are claimed

union MSG_RESP_AC_TAG_MINECAVE_INFO {
    RECORD(768, 6519);
    AT(4, u32 seconds);
    TEXT(16, 384, name);
    AT(400, u16 tools, progress, goal; E_MineCaveGoal goalState; u8 activity, boxesLeft, state, isSeen, isFree;
       u32 boxPrice; std::array<AC_Prop_Info, 30> props; std::array<ACMCCumRewardInfo, 3> goals;
       std::array<ACMCBoxRewardInfo, 3> boxes; u8 propCount, goalCount, boxCount);
};

union MSG_RESP_AC_MINECAVE_DIG {
    RECORD(322, 6522);
    AT(16, u8 result);
    AT(18, u16 digs);
    AT(148, std::array<EventReward, 20> rewards; u16 progress, goal; E_MineCaveGoal goalState; u8 rewardCount;
       std::array<u8, 3> boxes);  // by grade: whether such a box was found
    AT(318, u8 isFree);
    AT(320, u16 tools);
};

union MSG_RESP_AC_MINECAVE_BOX_BUY {
    RECORD(227, 6523);
    AT(225, u8 result, boxesLeft);
};

union MSG_RESP_AC_MINECAVE_CUM_REWARD {
    RECORD(350, 6525);
    AT(144, std::array<EventReward, 25> rewards; u8 rewardCount, result);
    AT(347, E_MineCaveGoal goalState; u16 goal);
};

void RequestMineCaveDig(u16 digs, u8 activity, bool isFree);
void RequestMineCaveReward(u8 activity);

union MSG_REQUEST_MINECAVEDIG {
    RECORD(24, 6521);
    AT(8, u64 me; u8 filler16[4]; u16 digs; u8 activity, isFree);
};

union MSG_REQUEST_MINECAVEREWARD {
    RECORD(24, 6524);
    AT(8, u64 me; u8 filler16[4], activity);
};
