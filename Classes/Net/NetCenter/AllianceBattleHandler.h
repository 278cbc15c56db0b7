#pragma once
#include "engine/Std.h"

// The seasonal contest between alliances.

void RequestConsortiaBattle(i64 member, bool flag);  // attacks one of the opponents
