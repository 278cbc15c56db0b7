// Two cans that fill with what is spent.
#pragma once
#include "Classes/Net/Record.h"

union MSG_RESP_AC_TAG_CANDYCANS_INFO {
    RECORD(428, 6528);
    AT(4, u32 seconds; u64 owner);
    AT(400, u32 progress, goal, progress2, goal2, amount; u8 activity, percent2, percent, isSeen, state);
};
