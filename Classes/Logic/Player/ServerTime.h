// The game server's clock, which goes on between its messages.
#pragma once
#include "engine/Std.h"

i64 ServerNow();         // seconds since 1970
i64 EventNow();          // the same in the server's time zone, by which events are counted
i64 TimeLeft(i64 end);   // never below 0
int ServerTimeOfDay();   // seconds since the server's midnight
int ServerDayLeft();     // seconds until the server's next midnight; past it 0, until the server tells the new day
bool IsToday(i64 time);  // by the device's calendar, whatever the year
