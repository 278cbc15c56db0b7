#pragma once
#include "engine/Std.h"

// Numbers with 16 binary places, so that battles come out the same on every device.
namespace fixedmath {

constexpr i64 One = 65536;

constexpr i64 fromInt(int value) { return value * One; }
i64 rounded(i64 product);  // the product of two such numbers; ties round away from zero
i64 divide(i64 a, i64 b);  // by 0: the largest number, or 0 if `a` is 0, too
i64 root(i64 value);
i64 atan2(i64 y, i64 x);  // an approximation, in (-pi, pi]

}  // namespace fixedmath
