// Levels of season passes. The game shows them, and the server gives their rewards.
#pragma once
#include <algorithm>
#include <numeric>
#include <vector>

template <class Level>
std::vector<int> TotalsOf(const std::vector<Level>& levels, int Level::*total) {
    std::vector<int> totals;
    for (const Level& level : levels) totals.push_back(level.*total);
    return totals;
}

// The same for tables that give each level's points from the level before.
template <class Level>
std::vector<int> TotalsOfSteps(const std::vector<Level>& levels, int Level::*step) {
    std::vector<int> totals = TotalsOf(levels, step);
    std::partial_sum(totals.begin(), totals.end(), totals.begin());
    return totals;
}

struct PassProgress {
    int level = 0;
    int points = 0, span = 0;  // points of span: the way to the next level
};

// totals: the points that the table's levels take from the beginning. Each level beyond them takes `span`; 0: there are
// none. staysFull: a full level beyond the table shows as 100 of 100, and the next point begins the next one.
inline PassProgress ProgressOfPass(const std::vector<int>& totals, int points, int span, bool staysFull = false) {
    const auto next = std::ranges::find_if(totals, [=](int total) { return total > points; });
    const int reached = int(next - totals.begin()), from = reached ? totals[size_t(reached) - 1] : 0;
    if (next != totals.end()) return {reached, points - from, *next - from};
    const int beyond = points - from;
    if (span < 1) return {reached, beyond, 0};
    const int more = std::max(beyond - staysFull, 0) / span;
    return {reached + more, beyond - more * span, span};
}
