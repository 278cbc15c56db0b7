#pragma once
#include "Classes/Net/Record.h"

// Small requests that need no record of their own share this one: an operation, with up to five numbers.
union MSG_REQUEST_OPERATION {
    RECORD(40, 1072);
    AT(16, u32 operation; std::array<i32, 5> numbers);
};
