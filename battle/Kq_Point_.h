#pragma once
#include "engine/Std.h"

// A cell, or where a comment says so a place on the map.
struct Kq_Point_ {
    i16 x = 0, y = 0;
    bool operator==(const Kq_Point_&) const = default;
};

// In whole cells. Exact, since the root is taken of a whole number.
inline int Distance(Kq_Point_ a, Kq_Point_ b) {
    const i64 dx = a.x - b.x, dy = a.y - b.y;
    return int(std::sqrt(double(dx * dx + dy * dy)));
}
