#pragma once
#include "engine/Std.h"

// A cell, or a place on the map where it is said so.
struct Kq_Point_ {
    i16 x = 0, y = 0;
    bool operator==(const Kq_Point_&) const = default;
};

// In whole cells. Exact, since all numbers under the root are whole.
inline int Distance(Kq_Point_ a, Kq_Point_ b) {
    const i64 dx = a.x - b.x, dy = a.y - b.y;
    return int(std::sqrt(double(dx * dx + dy * dy)));
}
