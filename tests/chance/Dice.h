#pragma once
#include <numeric>
#include <random>

#include "engine/Std.h"

namespace chance {

// Random numbers that are the same on every machine. The standard library's distributions aren't.
struct Dice {
    std::mt19937 source;
    explicit Dice(u32 seed) : source(seed) {}
    int below(int end) { return end > 0 ? int(source() % u32(end)) : 0; }
    float part() { return float(below(10'000)) / 10'000; }
    bool hits(int percent) { return below(100) < percent; }
    template <class Values>
    const auto& of(const Values& values) {
        return *std::next(std::begin(values), below(int(std::size(values))));
    }
    // An index, drawn by the weights. At least one weight must be above 0.
    size_t weighed(const std::vector<double>& weights) {
        double left = part() * std::accumulate(weights.begin(), weights.end(), 0.0);
        for (size_t i = 0; i < weights.size(); ++i)
            if ((left -= weights[i]) < 0) return i;
        return weights.size() - 1;
    }
};

}  // namespace chance
