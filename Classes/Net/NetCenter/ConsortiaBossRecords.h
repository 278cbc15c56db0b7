// The server's answers about the Alliance Boss.
#pragma once
#include "Classes/Net/NetCenter/ConsortiaRecord.h"

union MSG_RESP_GUILD_BOSS_INFO {
    RECORD(32, 2314);
    AT(16, ConsortiaBossInfo boss);
    AT(31, u8 isPartial);  // only the player's attempts have changed
};

union MSG_RESP_GUILD_BOSS_REWARD {
    RECORD(8, 2318);
    AT(4, u8 result);
};

union MSG_RESP_CONSORTIA_BOSS_SET_TIMEREX {
    RECORD(20, 2306);
    AT(16, u8 result);
};
