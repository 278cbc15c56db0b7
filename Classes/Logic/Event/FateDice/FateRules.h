// Dice of fate and the suits that they form, for the game and for its server.
#pragma once
#include "engine/Std.h"

constexpr int LastPrayerDie = 20;  // those behind it are hollow

// The best suit of three dice, then the best of five. A die counts for its own suit and for all lesser ones.
// dice: the suit of each
template <class T>
std::vector<const T*> BestFateSuits(const std::vector<int>& dice, const std::vector<T>& suits) {
    std::vector<const T*> complete;
    for (int pieces : {3, 5}) {
        const T* best = nullptr;
        for (const T& suit : suits) {
            if (suit.Pieces != pieces || (best && suit.Suit <= best->Suit)) continue;
            if (std::ranges::count_if(dice, [&](int die) { return die >= suit.Suit; }) >= pieces) best = &suit;
        }
        if (best) complete.push_back(best);
    }
    return complete;
}
