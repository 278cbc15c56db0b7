#pragma once
#include "Classes/Net/Record.h"

struct WIRE HeldPrivilege {
    u32 seconds;
    u8 id, used;
    u16 filler;
};

union MSG_RESP_PRIVILEGE_INFO {
    RECORD(416);
    AT(4, u8 count);
    AT(8, i64 endTime);  // below 0: none
    LIST(16, HeldPrivilege, 50, privileges, count);
};
