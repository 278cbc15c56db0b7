#pragma once
#include "Classes/Net/Record.h"
#include "engine/Director.h"

// The game server to which the login server sent the client.
struct ServerAddress {
    std::string host;
    int port = 0;
};
extern ServerAddress g_gameServer;

extern u8 g_btReConnectTime;  // seconds left until a refused login may be tried again
extern engine::TimeStamp g_ReConnectWaitTime;

union MSG_CLIENT_LOGINTOLRESP {
    RECORD(8, 533);
    AT(4, u32 result);  // 1: the account is refused
};

union MSG_RESP_LOGINSERVERVALIDATE {
    RECORD(268, 504);
    AT(4, u32 port);
    TEXT(16, 32, address);
    BYTES(48, 25, ticket);
    TEXT(137, 129, name);  // host name, preferred to the address
    AT(266, u16 namePort);
};

union MSG_RESP_GAMESERVERLOGIN {
    RECORD(28, 505);
    AT(4, u8 result);
    BYTES(16, 12, key);
};

void RequestClientLogin();                            // to the login server
void RequestGameServerLogin();                        // to the game server
void ResumeSession(const std::array<char, 12>& key);  // on a new connection, when the old one fell silent

union MSG_REQUEST_CLIENTLOGIN {
    RECORD(540, 562);
    AT(4, i32 version; u64 me; u8 filler16[512]; i32 edition);
    BYTES(16, 512, key);
};

union MSG_REQUEST_GAMESERVERLOGIN {
    RECORD(1024, 503);
    AT(8, u64 me; u8 filler16[156]; i32 version, edition, clientSign, clientSign2);
    BYTES(16, 25, ticket);
};

union MSG_REQUEST_WEAKNETLOGIN {
    RECORD(92, 551);
    AT(8, u64 me; u8 filler16[64]; std::array<char, 12> key);
};

union MSG_REQUEST_ENTERGAME {
    RECORD(24, 1005);
    AT(8, u64 me; u8 filler16[4], language);
};
