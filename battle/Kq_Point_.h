#pragma once
#include "engine/Std.h"

// A cell, or a place on the map where it is said so.
struct Kq_Point_ {
    i16 x = 0, y = 0;
    bool operator==(const Kq_Point_&) const = default;
};
