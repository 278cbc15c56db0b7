// Seven lamps, events whose whole content comes from the server: days to sign in on, a week of tasks, a gift, packs,
// offers.
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"

union MSG_RESP_OP_TAG_INFO {
    RECORD(408, 6138);
    AT(4, u32 seconds; u64 owner);
    TEXT(144, 256, text);
    AT(400, u8 activity, state, isSeen);
};

// ---- a gift

union MSG_RESP_OP_TAG_GIFTDATA {
    RECORD(64, 6139);
    AT(5, u8 rewardCount, isClaimed);
    AT(16, std::array<EventReward, 6> rewards);
};

union MSG_RESP_OP_GIFT_GAIN {
    RECORD(7, 6144);
    AT(4, u8 result, activity, isSeen);
};

// ---- packs for diamonds

struct WIRE OP_ChargePack {
    u32 filler, diamonds;
    u8 id, filler2, isBought, rewardCount;
    std::array<EventReward, 10> rewards;
};
static_assert(sizeof(OP_ChargePack) == 92);

union MSG_RESP_OP_TAG_CHARGEDATA {
    RECORD(384, 6140);
    AT(5, u8 count);
    AT(16, std::array<OP_ChargePack, 4> packs);
};

union MSG_RESP_OP_TAG_CHARGE_UPDATE {
    RECORD(6, 6145);
    AT(5, u8 pack);
};

// ---- seven days to sign in on

struct WIRE OP_SignDay {
    u8 filler, rewardCount;
    std::array<EventReward, 10> rewards;
};
static_assert(sizeof(OP_SignDay) == 82);

union MSG_RESP_OP_TAG_SIGNDATA {
    RECORD(833, 6141);
    AT(6, u8 isSigned, day);                                     // day: the one that the player has reached, from 1
    AT(16, std::array<std::array<EventReward, 10>, 3> bonuses);  // for the third, the fifth and the seventh day
    AT(256, std::array<OP_SignDay, 7> days);
    AT(830, std::array<u8, 3> bonusCounts);
};

union MSG_RESP_OP_SIGN {
    RECORD(193, 6147);
    AT(4, u8 result, activity, isSeen);
    AT(192, u8 day);
};

// ---- offers for credit

struct WIRE OP_GemBox {
    char name[64];
    u32 credit;
    u8 id, bought, limit, rewardCount;
    std::array<EventReward, 5> rewards;
    char filler[8];
    std::string Name() const { return TextOf(name); }
};
static_assert(sizeof(OP_GemBox) == 120);

union MSG_RESP_OP_TAG_GEMDATA {
    RECORD(976, 6142);
    AT(5, u8 count);
    AT(16, std::array<OP_GemBox, 8> offers);
};

union MSG_RESP_OP_GEM_BUY {
    RECORD(194, 6149);
    AT(4, u8 result, activity, isSeen);
    AT(192, u8 bought, offer);
};

// ---- a week of tasks

struct WIRE OP_TaskBox {
    std::array<EventReward, 6> rewards;
    u8 rewardCount, goal, filler[2];  // goal: number of done tasks that opens the box
};
static_assert(sizeof(OP_TaskBox) == 52);

struct WIRE OP_Task {
    u32 progress;
    u16 id;  // 0: no task
    u8 isDone, isTaken;
    bool IsClaimable() const { return id && isDone == 1 && !isTaken; }
};
static_assert(sizeof(OP_Task) == 8);

union MSG_RESP_OP_TAG_TASK_DATA {
    RECORD(396, 6193);
    AT(16, u32 seconds);  // until the next tasks
    AT(20, std::array<OP_TaskBox, 5> boxes);
    AT(280, u8 boxCount, activity, days, opened);  // days: open ones; opened: the goal of the last box taken
    AT(284, std::array<std::array<OP_Task, 2>, 7> tasks);
};

enum E_TaskClaim : u8 { TaskClaim_Task = 1, TaskClaim_Box = 3 };

union MSG_RESP_OP_TAG_TASK_UPDATE {
    RECORD(29, 6195);
    AT(20, u16 task);
    AT(24, u8 activity, kind);
    AT(28, u8 opened);
};

void RequestOpTagGiftGain(int activity);
void RequestOpTagGemBuy(int activity, int offer);
void RequestOpTagTask(int activity, int task, int day);  // task and day 0: claims the next box

union MSG_REQUEST_OPTAGGIFTGAIN {
    RECORD(24, 6143);
    AT(20, u8 activity);
};

union MSG_REQUEST_OPTAGGEMBUY {
    RECORD(28, 6148);
    AT(26, u8 activity, offer);
};

union MSG_REQUEST_OPTAGTASK {
    RECORD(24, 6194);
    AT(8, u64 me; u8 filler16[4], activity, day; u16 task);
};
