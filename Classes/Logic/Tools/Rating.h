// What a rated battle is worth. The game shows it beforehand, and the server counts it.
#pragma once
#include <algorithm>
#include <cmath>

struct RatedStakes {
    int win, loss;  // points; a loss takes them away
};

// The better the opponent, the more a victory counts, and the less a defeat. p: Parameter1 to Parameter5 of the table.
inline RatedStakes StakesOf(double own, double other, const double (&p)[5]) {
    const auto chance = [&](double lead) { return 1 - 1 / (std::pow(10, lead / p[1]) + 1); };
    const int win = int(p[0] * chance(other - own) + 0.5);
    const int loss = int(std::min(own / p[2], 1.) * p[3] * chance(own - other) + 0.5);
    return {win, own <= p[4] ? 0 : loss};
}
