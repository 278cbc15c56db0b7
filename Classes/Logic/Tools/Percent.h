#pragma once
#include "engine/Std.h"

inline u32 PercentOf(u32 value, u32 percent) {
    return static_cast<u32>(std::ceil(value * percent / 100.0));
}  // rounds up
