// The castle cake, an event: a cake with seven levels of rewards.
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"

union MSG_RESP_AC_TAG_CASTLECAKE_INFO {
    RECORD(428, 6162);
    AT(4, u32 seconds);
    TEXT(16, 384, text);
    AT(400, u8 activity, state, isSeen, isBought, freeClaimed, paidClaimed, filler, reached);  // claimed: level ids
    AT(412, u32 hint, secondHint, points, diamonds);
};

// One level takes 4 bytes for the points, 40 for five rewards of 8 bytes each, and 4 at the end,
// which makes the 48 checked below.
struct WIRE CastleCakeLevel {
    u32 points;
    std::array<EventReward, 5> rewards;  // the first reward is free
    u8 paidCount, id, filler[2];
};
static_assert(sizeof(CastleCakeLevel) == 48);

union MSG_RESP_AC_TAG_CASTLECAKE_GROUPINFO {
    RECORD(352, 6161);
    // Seven levels of 48 bytes take 336, so from offset 16 they end exactly at 352, the size of
    // the record.
    AT(16, std::array<CastleCakeLevel, 7> levels);
};

union MSG_RESP_CASTLECAKE_GAIN {
    RECORD(427, 6164);
    AT(4, u8 result, activity, freeClaimed, paidClaimed);
    AT(426, u8 isSeen);
};

// Repeats only part of the info record, at other offsets, so neither can be read as the other.
union MSG_RESP_CASTLECAKE_UPDATE {
    RECORD(34, 6165);
    AT(4, u32 seconds);
    AT(16, u32 hint, points);
    AT(29, u8 activity, isBought, freeClaimed, paidClaimed, reached);
};

void RequestCastleCakeGain(int activity);

union MSG_REQUEST_CASTLECAKEGAIN {
    RECORD(23, 6163);
    AT(22, u8 activity);
};
