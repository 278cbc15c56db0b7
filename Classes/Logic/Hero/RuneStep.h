// Forging a rune over several levels, for the game and for its server: from the level below it down, all runes that
// the player holds are used, until they suffice.
#pragma once
#include "engine/Std.h"

struct RuneStep {
    static constexpr int Lowest = 2;  // runes of the first level aren't used: too many would be needed
    int used;                         // runes of this level
    int times;                        // how often essence and materials are taken: once where the runes don't suffice
    int missing;                      // runes of this level that those below must make; 0: the forge has all

    // wanted: runes of the level above; each: how many of this level make one of them
    constexpr RuneStep(int wanted, int each, int held) {
        const int needed = wanted * std::max(each, 1);
        used = std::min(held, needed);
        missing = needed - used;
        times = missing ? 1 : wanted;
    }
};
