#pragma once
#include "Classes/Net/Record.h"
#include "engine/Director.h"

// Where the login server sent the client.
struct ServerAddress {
    std::string host;
    int port = 0;
};
extern ServerAddress g_gameServer;

extern u8 g_btReConnectTime;  // seconds left until a refused login may be tried again
extern engine::TimeStamp g_ReConnectWaitTime;

union MSG_CLIENT_LOGINTOLRESP {
    RECORD(8);
    AT(4, u32 result);  // 1: the account is refused
};

void RequestClientLogin();      // to the login server
void RequestGameServerLogin();  // to the game server
