/*
 * Takes percentages of whole numbers without fractions.
 */
#pragma once
#include "engine/Std.h"

// Rounds up.
template <class T>
constexpr T PercentOf(T value, i64 percent) {
    // 15 percent of 10: (150 + 99) / 100 = 2.
    return T((i64{value} * percent + 99) / 100);
}
