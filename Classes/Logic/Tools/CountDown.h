#pragma once
#include <algorithm>

// Counts towards 0 and stays there. True when the time runs out in this step.
template <class Time>
bool CountDown(Time& time, float seconds) {
    if (time <= 0) return false;
    time = std::max(static_cast<Time>(time - seconds), Time());
    return time == 0;
}
