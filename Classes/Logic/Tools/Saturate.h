#pragma once
#include "engine/Std.h"

// Sums of what a server tells are made in 64 bits. One that no field holds becomes the highest or lowest that it does.
constexpr i32 Saturate(i64 sum) { return i32(std::clamp<i64>(sum, INT32_MIN, INT32_MAX)); }
constexpr void AddTo(i32& sum, i32 more) { sum = Saturate(i64{sum} + more); }
