// Three cards: the player turns one of them for free. A task doubles its gift.
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"

struct WIRE FreeLotteryDraw {
    u8 used, allowed, card, task, progress, goal;  // card: the turned one, from 1; 0: none
};

union MSG_RESP_AC_TAG_FREELOTTERY_INFO {
    RECORD(421, 6114);
    AT(4, u32 seconds; i64 owner; u32 pause);  // pause: until the next card can be turned
    TEXT(20, 384, name);
    AT(404, EventReward reward; u8 activity, state, isSeen; FreeLotteryDraw draw);
};

union MSG_RESP_AC_TAG_FREELOTTERY_REWARD {
    RECORD(498, 6113);
    AT(16, u8 activity, count);
    LIST(18, EventReward, 60, rewards, count);
};

union MSG_RESP_AC_FREELOTTERY_GET {
    RECORD(33, 6116);
    AT(4, u32 pause);
    AT(16, EventReward reward; u8 activity, result, isSeen; FreeLotteryDraw draw);
};

union MSG_RESP_AC_FREELOTTERY_GAIN {
    RECORD(158, 6118);
    AT(4, u32 pause);
    AT(16, EventReward reward);
    AT(153, u8 activity, result, isSeen, used, allowed);
};

void RequestAcFreeLotteryGet(int activity, int card);
void RequestAcFreeLotteryGain(int activity, bool isDoubled);

union MSG_REQUEST_ACFREELOTTERYGET {
    RECORD(18, 6115);
    AT(16, u8 activity, card);
};

union MSG_REQUEST_ACFREELOTTERYGAIN {
    RECORD(24, 6117);
    AT(16, u8 activity, isDoubled);
};
