// The stakes of a rated battle. The game shows them beforehand, and the server counts them.
#pragma once
#include <algorithm>
#include <cmath>

struct RatedStakes {
    int win, loss;  // points; `loss` is taken away
};

// The better the opponent, the more a victory brings, and the less a defeat costs. p: Parameter1 to Parameter5 of the
// table.
inline RatedStakes StakesOf(double own, double other, const double (&p)[5]) {
    const auto chance = [&](double lead) { return 1 - 1 / (std::pow(10, lead / p[1]) + 1); };
    const int win = int(p[0] * chance(other - own) + 0.5);
    const int loss = int(std::min(own / p[2], 1.) * p[3] * chance(own - other) + 0.5);
    return {win, own <= p[4] ? 0 : loss};
}
