#pragma once
#include <benchmark/benchmark.h>

#include <ctime>

#include "engine/Std.h"

extern size_t g_allocations;        // since the start of the program
extern size_t g_largestAllocation;  // since a bench last set it to 0
extern size_t g_held;               // bytes that are allocated now

// Processor time of this thread alone, so that other work on the machine changes no ratio.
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
