#pragma once
#include "engine/Std.h"

namespace sample {

// Hears of a request that the server has failed to answer. Tests fail then.
struct Fault {
    static inline std::function<void(u16 request, const char* what)> found = [](u16 request, const char* what) {
        fprintf(stderr, "server: no answer to %d: %s\n", request, what);
    };
};

}  // namespace sample
