/*
 * Derives the times the game needs from two readings of the player object: a running time and a
 * clock of the day.
 */
#include "Classes/Logic/Player/ServerTime.h"

#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Role.h"

constexpr int Day = 86400;

i64 ServerNow() { return i64(my<Player>()->GetServerTime()); }
i64 EventNow() { return ServerNow() + i32(Player_Role::GetRole().activityCalendar); }
i64 TimeLeft(i64 end) { return std::max<i64>(end - ServerNow(), 0); }
int ServerTimeOfDay() { return int(i64(my<Player>()->GetServerClock()) % Day); }
// Clock 86000 leaves 400 seconds; clock 90000 leaves 0, though ServerTimeOfDay already wraps to
// 3600.
int ServerDayLeft() { return int(std::clamp<i64>(Day - i64(my<Player>()->GetServerClock()), 0, Day)); }

bool IsToday(i64 time) {
    const time_t then = time, now = ServerNow();
    tm a, b;
    localtime_r(&then, &a);
    localtime_r(&now, &b);
    return a.tm_mday == b.tm_mday && a.tm_mon == b.tm_mon;
}
