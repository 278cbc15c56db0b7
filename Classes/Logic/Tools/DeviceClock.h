#pragma once
#include <ctime>

#include "engine/Director.h"

// True if so many milliseconds have passed since then. A wait is over, too, if the device's clock was set back: it
// would last until the clock has caught up.
inline bool HasPassed(double milliseconds, const engine::TimeStamp& since) {
    const double passed = engine::Director::instance()->now() - since;
    return passed < 0 || passed >= milliseconds;
}

// The time since the device has started, also while it slept. Nobody sets it, as players and networks set the clock.
// Tests put their own in its place.
inline engine::TimeStamp (*Uptime)() = [] {
    timespec time;
    clock_gettime(CLOCK_BOOTTIME, &time);
    return engine::TimeStamp{time.tv_sec, i32(time.tv_nsec / 1000)};
};
