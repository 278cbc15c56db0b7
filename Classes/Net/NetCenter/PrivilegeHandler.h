/*
 * Lays out the messages about held and bought privileges, with the fields at fixed bytes.
 */
#pragma once
#include "Classes/Net/Record.h"

struct WIRE HeldPrivilege {
    u32 seconds;
    u8 id, used;
    u16 filler;
};

union MSG_RESP_PRIVILEGE_INFO {
    RECORD(416, 2527);
    AT(4, u8 count);
    AT(8, i64 endTime);  // below 0: none
    // The whole room of 50 entries, over the same bytes as privileges, which is bounded by count;
    // 16 + 50 * 8 = 416 fills the record.
    AT(16, std::array<HeldPrivilege, 50> all);
    LIST(16, HeldPrivilege, 50, privileges, count);
};

union MSG_RESP_UPDATE_PRIVILEGE {
    RECORD(12, 2529);
    AT(4, u32 seconds; u8 used, id, change, result);
};

void RequestBuyPrivilegeItem(int privilege, int withItem);

union MSG_REQUEST_BUYPRIVILEGEITEM {
    RECORD(10, 2528);
    AT(8, u8 privilege, withItem);
};
