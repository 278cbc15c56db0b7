#pragma once
#include "engine/Std.h"

// Resources, charges and nobility.

void RequesGainCashAward(u8 award, i8 value);
