#pragma once
#include "Classes/Net/Record.h"

// Notices that the server pushes to other players.

void RequestPushUser(i64 user);
void RequestPushGetReward(int reward, int choice);

union MSG_REQUEST_PUSHUSER {
    RECORD(20, 6004);
    AT(8, i64 user);
};
