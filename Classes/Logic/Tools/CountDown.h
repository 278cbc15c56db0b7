#pragma once
#include <algorithm>

// Counts towards 0 and stays there. True when the time runs out in this step.
inline bool CountDown(float& time, float seconds) {
    if (time <= 0) return false;
    time = std::max(time - seconds, 0.0f);
    return time == 0;
}
