#include "battle/FixedMath.h"

namespace fixedmath {

i64 rounded(i64 product) { return (product + (product < 0 ? -One / 2 : One / 2)) >> 16; }

i64 divide(i64 a, i64 b) {
    if (!b) return a == 0 ? 0 : a > 0 ? INT32_MAX : INT32_MIN;
    return a * One / b;
}

// Newton's method, begun at half the value. Numbers below 1 take the root of their reciprocal, which is more exact.
i64 root(i64 value) {
    if (value < 0) return -1;
    if (value == 0 || value == One) return value;
    const bool isInverted = value >= 7 && value < One;
    const i64 v = isInverted ? (One * One) / value : value;
    int steps = 16;
    if (v > One) {
        steps = 1;
        for (i64 rest = v; rest >>= 2;) ++steps;
    }
    i64 guess = (v >> 1) + 1;
    while (steps--) guess = (divide(v, guess) + guess) >> 1;
    if (!isInverted) return guess;
    return guess ? One * One / guess : INT32_MAX;
}

i64 atan2(i64 y, i64 x) {
    constexpr i64 Eighth = 51471, ThreeEighths = 154415;  // of a turn
    const i64 height = std::abs(y);
    const i64 ratio = x >= 0 ? divide(x - height, x + height) : divide(x + height, height - x);
    const i64 cube = rounded(((ratio * ratio + One / 2) >> 16) * ratio);
    const i64 angle = (x >= 0 ? Eighth : ThreeEighths) - rounded(ratio * 64336) + rounded(cube * 12864);
    return y < 0 ? -angle : angle;
}

}  // namespace fixedmath
