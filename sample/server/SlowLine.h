#pragma once
#include "engine/Std.h"

namespace sample {

// For tests: the time that the server's answers take. If the connection is lost meanwhile, they never arrive.
struct SlowLine {
    static inline double seconds = 0;
    static inline bool repeats = true;  // false: what a line that fell silent has swallowed is lost for good
    static inline double (*now)() = [] { return double(time(nullptr)); };
};

}  // namespace sample
