#pragma once
#include "engine/Director.h"

// True if so many milliseconds have passed since then. A wait is over, too, if the device's clock was set back: it
// would last until the clock has caught up.
inline bool HasPassed(double milliseconds, const engine::TimeStamp& since) {
    const double passed = engine::Director::instance()->now() - since;
    return passed < 0 || passed >= milliseconds;
}
