#pragma once
#include "engine/Std.h"

// The new tower defence and the endless journey.

void RequestBuyStrength(int kind, int flag);
void RequestTDAFKReward(int kind, int flag);
void RequestTDDailyReward(int kind, int value);
void RequestELTaskGetReward(int task, int way);
void RequestGCSELInfo();  // the endless tower
