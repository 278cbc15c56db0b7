#pragma once
#include "engine/Std.h"

// Holy relics.

// withAds: after an advertising video.
void RequestHolyDrawLottery(u8 kind, u8 count, u8 value, u8 withAds);
