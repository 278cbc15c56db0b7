// The infinity realm.
#pragma once
#include "Classes/Net/Record.h"

// What a team does on its way. The rest of the record belongs to the operation.
union MSG_REQUEST_IR_OPERATE {
    RECORD(256);
    AT(243, u8 operation);
    AT(248, u8 goods);  // their place in the shop, from 1
};

void RequestInfinityRealmOperate(MSG_REQUEST_IR_OPERATE& request);
