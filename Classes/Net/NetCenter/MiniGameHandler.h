// What the mini-games have in common: their gifts, and their pass.
#pragma once
#include "engine/Std.h"

void RequestMiniGameCommonGiftBuy(int activity, u8 gift);
void RequestMiniGameCommonBPVipBuy(int activity);
