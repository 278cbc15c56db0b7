#pragma once
#include "engine/Std.h"

// Notices that other users are told of.

void RequestPushUser(i64 user);
void RequestPushGetReward(int reward, int choice);
