#pragma once
#include "engine/Std.h"

void RequestRedChallengeInfo();
void RequestRedChallengeRefresh(u8 operation);  // 0 another boss, 1 one more attempt, 2 the boss anew
