#pragma once
#include "Classes/Net/Record.h"

// The user in the board game.
union MSG_RESP_AC_MONOPOLY_INFO {
    RECORD(200);
    AT(16, i32 dumplings);  // what its dice cost
};
