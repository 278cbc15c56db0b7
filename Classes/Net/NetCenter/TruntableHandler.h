// The turntable.
#pragma once
#include "Classes/Net/NetCenter/EventReward.h"

void RequestAcTruntableBegin(int activity, int spins);
void RequestAcTruntableGain(int activity, int spins);  // claims the chest that this number of spins opens

// Four bytes with the filler, so seven chests from offset 410 end at 438, within the record's 450.
struct WIRE TruntableChest {
    u16 spins;
    u8 isClaimed, filler;
};

union MSG_RESP_AC_TAG_TRUNTABLE_INFO {
    static constexpr size_t Chests = 7;
    RECORD(450, 6058);
    AT(4, u32 seconds);
    AT(400, u16 spins, price; u8 luck, activity, state, isSeen, chestCount);
    AT(410, std::array<TruntableChest, Chests> chests);  // the reached chests
};

union MSG_RESP_AC_TAG_TRUNTABLE_GRIDREWARD {
    static constexpr size_t Cells = 20;
    RECORD(178, 6057);
    // Twenty prizes of 8 bytes from 18 end at 178, the record's length.
    AT(18, std::array<EventReward, Cells> prizes);  // mark 2: a rare prize
};

union MSG_RESP_AC_TAG_TRUNTABLE_COUNTREWARD {
    RECORD(98, 6056);
    AT(17, u8 count);
    // The same EventReward as in the grid, but here its number is a threshold of spins, not an
    // amount.
    AT(18, std::array<EventReward, 10> chests);  // number: the spins that open the chest
};

union MSG_RESP_AC_TRUNTABLE_BEGIN {
    RECORD(244, 6060);
    AT(4, u16 spins; u8 activity, result);
    AT(144, u8 count);
    // Cells count from 1 and prizes from 0: a hit of 1 is prizes[0], a hit of 20 is prizes[19].
    LIST(145, u8, 92, hits, count);  // cells, from 1
    AT(237, u8 luck, isSeen);
    AT(240, u32 coins);
};

union MSG_RESP_AC_TRUNTABLE_GAIN {
    RECORD(24, 6069);
    AT(4, u8 result, activity, isSeen);
    AT(16, EventReward reward);
};

union MSG_REQUEST_ACTRUNTABLEBEGIN {
    RECORD(24, 6059);
    AT(16, u8 activity, spins);
};

union MSG_REQUEST_ACTRUNTABLEGAIN {
    RECORD(24, 6068);
    // filler17 puts the two-byte spins on offset 18.
    AT(16, u8 activity, filler17; u16 spins);
};
