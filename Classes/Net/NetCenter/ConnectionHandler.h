#pragma once
#include "Classes/Net/Record.h"

void RequestActive();                        // tells the server that the client is still running
void RespConnectClose(const char* message);  // null: the connection fell silent
void DoConnectClose();

union MSG_RESP_WEAKNETLOGIN {
    RECORD(12, 552);
    AT(4, u32 result);    // 0: accepted
    AT(8, u32 sequence);  // the last request that the server received
};

union ActiveAnswer {
    RECORD(20, 1004);
    AT(8, u32 value);
    AT(16, u32 serverTime);
};
