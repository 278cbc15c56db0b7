// The Hollow King, an event's boss: all players strike him for prizes.
#pragma once
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/EventReward.h"

union MSG_RESP_AC_TAG_BOSS_INFO {
    RECORD(414, 6122);
    AT(4, u32 seconds);
    AT(16, u32 potions);
    AT(404, u16 boss, price; u8 activity, state, isSeen, freeUsed, freePerDay, progress);  // progress: out of ten

    int FreeLeft() const { return std::max(freePerDay - freeUsed, 0); }
};

union MSG_RESP_AC_TAG_BOSS_REWARD {
    RECORD(506, 6121);
    AT(17, u8 count);
    LIST(18, EventReward, 60, rewards, count);
    AT(498, EventReward grandPrize);
};

union MSG_RESP_AC_BOSS_CONSUME {
    RECORD(176, 6124);
    AT(4, u32 potions);
    AT(144, EventReward bonus, reward);  // bonus: kind 0 if there is none
    AT(162, u8 isGreat, activity, result, isSeen, freeUsed, freePerDay, progress);
    AT(172, u32 diamonds);  // won from the pool
};

struct WIRE BossPoolWinner {
    char name[32];
    u32 diamonds;
    std::string Name() const { return PlainText(TextOf(name)); }
};

union MSG_RESP_AC_BOSS_PRIZEINFO {
    RECORD(126, 6177);
    AT(4, i32 pool);
    AT(16, std::array<BossPoolWinner, 3> winners);
    AT(125, u8 isOpen);
};

void RequestAcBossConsume(int activity, bool isPaid);
void RequestAcBossPrizeInfo();

union MSG_REQUEST_ACBOSSCONSUME {
    RECORD(28, 6123);
    AT(20, u8 activity, isPaid);
};
