#pragma once
#include <benchmark/benchmark.h>

#include <ctime>

#include "engine/Std.h"

extern size_t g_allocations;        // since the start
extern size_t g_largestAllocation;  // since somebody set it back

// Of this thread's own work, so that a busy machine changes no ratio.
inline double ownSeconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

template <class F>
double seconds(F work) {
    const double start = ownSeconds();
    work();
    return ownSeconds() - start;
}

inline void tellFrames(benchmark::State& state, std::vector<double> spent) {
    std::ranges::sort(spent);
    state.counters["ms a frame"] = 1000 * spent[spent.size() / 2];
    state.counters["ms the slowest of 100"] = 1000 * spent[spent.size() * 99 / 100];
}
