#pragma once
#include "engine/Std.h"

// Notices that the server pushes to other players.

void RequestPushUser(i64 user);
void RequestPushGetReward(int reward, int choice);
