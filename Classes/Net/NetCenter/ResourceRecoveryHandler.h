#pragma once
#include "Classes/Net/Record.h"

// What the player missed while he was away.
struct ResourcesBackReward {
    u8 kind = 0, times = 0;
    u16 credit = 0, item = 0, items = 0;  // items: 0 for a bundle of resources
    u32 money = 0, crystal = 0, honour = 0, heroClips = 0, merit = 0, blueEssence = 0, redEssence = 0, loyalty = 0;
};
static_assert(sizeof(ResourcesBackReward) == 40);

union MSG_RESP_RESOURCEBACK_INFO {
    RECORD(1008, 1671);
    AT(4, u8 result, count);
    LIST(8, ResourcesBackReward, 25, bundles, count);
};

union MSG_RESP_RESOURCEBACK_GET {
    RECORD(16, 1673);
    AT(4, u8 result);
    AT(8, u8 kind);
    AT(14, u16 lacksBag);
};

void RequestResourceRecoveryInfos();
void RequestGetResourceRecovery(int mode, int kind);  // mode 0 half for free, 1 all for credit

union MSG_REQUEST_GETRESOURCERECOVERY {
    RECORD(12, 1672);
    AT(8, u8 mode, kind);
};
