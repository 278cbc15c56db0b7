#pragma once
#include "Classes/Net/Record.h"

void RequestActive();                        // tells the server that the client is still there
void RespConnectClose(const char* message);  // null: the connection fell silent
void DoConnectClose();

union MSG_RESP_WEAKNETLOGIN {
    RECORD(12);
    AT(4, u32 result);    // 0: accepted
    AT(8, u32 sequence);  // the last request that the server received
};
