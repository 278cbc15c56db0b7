#pragma once
#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/Std.h"

extern size_t g_allocations;  // since the start

template <class F>
double seconds(F work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}
