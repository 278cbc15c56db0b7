#pragma once
#include "engine/Std.h"

// Sums of a server's numbers are made in 64 bits. A sum that doesn't fit becomes the highest or lowest value that does.
constexpr i32 Saturate(i64 sum) { return i32(std::clamp<i64>(sum, INT32_MIN, INT32_MAX)); }
constexpr void AddTo(i32& sum, i32 more) { sum = Saturate(i64{sum} + more); }
