#pragma once
#include "engine/Std.h"

// Heroes whom allies lend for the Holy Fire have higher ids than the player's own.
inline bool IsBorrowedHero(i64 id) { return id > 10000; }
