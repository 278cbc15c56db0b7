// The game server's clock, which goes on between its messages.
#pragma once
#include "engine/Std.h"

i64 ServerNow();        // seconds since 1970
i64 EventNow();         // the same in the server's zone, in which events are counted
i64 TimeLeft(i64 end);  // never below 0
int ServerTimeOfDay();  // seconds since its midnight
int ServerDayLeft();    // until its next midnight
