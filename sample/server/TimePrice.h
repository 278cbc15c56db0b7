#pragma once

namespace sample {

// What it costs, in credit, to end a wait: long ones cost down to half as much.
inline int priceOfTime(int seconds, float each) {
    const float tenths = float(seconds) / 3600 * 10;
    return int(each * tenths * (1 - 0.5f * tenths / (tenths + 500)) + 1);
}

// Training is dear; the last minutes of anything else are free.
inline int priceOfTraining(int seconds) { return priceOfTime(seconds, 2); }
inline int priceOfWork(int seconds) { return seconds <= 300 ? 0 : priceOfTime(seconds - 300, 1); }

}  // namespace sample
