// Nobody has founded an alliance yet.
#include "sample/server/Server.h"

using sample::Message;

static void tellOwn(sample::Client& client) {
    constexpr i32 None = -1;
    client.send(Message(2207, 812).set<i32>(4, None).set<u8>(528, 1));
}

ENTER(alliance) { tellOwn(client); }
ANSWER(2206) { tellOwn(client); }
