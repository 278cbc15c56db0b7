#pragma once
#include "engine/Std.h"

namespace sample {

// For tests: how long the server's answers are on their way. Who loses his connection meanwhile never gets them.
struct SlowLine {
    static inline double seconds = 0;
    static inline double (*now)() = [] { return double(time(nullptr)); };
};

}  // namespace sample
