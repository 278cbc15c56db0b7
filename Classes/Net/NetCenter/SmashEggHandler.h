// Eggs that are smashed for event coins.
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"

// The activity must fit in one byte, as the request stores it in a u8.
void RequestAcSmashEggBegin(int activity);

enum E_EggLook : u8 { Egg_Plain = 1, Egg_Golden = 2 };

union MSG_RESP_AC_TAG_SMASHEGG_INFO {
    RECORD(410, 6079);
    AT(4, u32 seconds);
    AT(400, u16 smashed, price, untilGolden; u8 activity, state, isSeen; E_EggLook look);
};

union MSG_RESP_AC_SMASHEGG_BEGIN {
    RECORD(233, 6081);
    AT(4, u16 smashed, untilGolden);
    AT(144, u8 activity, result; E_EggLook look; u8 count);
    // Ten rewards of 8 bytes fill bytes 148 to 227, so the coins follow directly at 228.
    LIST(148, EventReward, 10, rewards, count);
    AT(228, u32 coins; u8 isSeen);
};

union MSG_REQUEST_ACSMASHEGGBEGIN {
    RECORD(24, 6080);
    AT(16, u8 activity);
};
