#pragma once
#include "Classes/Logic/Player_Profile.h"

// An alliance as rankings and recommendations show it.
struct WIRE MSG_RESP_RANKCONSORTIA_TEMP {
    char name[64];
    u32 id;
    u8 filler1[16];
    HeadInfo leader;
    u8 filler2[3], banner, filler3[4];
};
static_assert(sizeof(MSG_RESP_RANKCONSORTIA_TEMP) == 96);

// Its last battle against another one; kept whole for the screen that shows it.
struct WIRE ConsortiaLastBattleInfo {
    u8 data[40];
};
