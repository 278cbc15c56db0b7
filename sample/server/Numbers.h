// A world that begins anew counts accounts and videos from the present moment on: devices still have files by the
// numbers of the last world.
#pragma once
#include "sample/server/Server.h"

namespace sample {

inline int firstNumber(const Server& server) {
    constexpr i64 Before = 1'577'836'800;  // the year 2020, so that the numbers fit into messages for a lifetime
    return int(server.now() - Before);
}

}  // namespace sample
