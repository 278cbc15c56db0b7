#pragma once
#include "engine/Std.h"

// A hint on how the player can become stronger right now. Each feature adds its own, beside its screens:
//   static const GrowthHint s_hint(1013, 70, [] { return Player_Pet::m_pThis->GetGashaponDraws() > 0; });
struct GrowthHint {
    // function: the row of the growth guide's table to which "Go" leads
    GrowthHint(int function, int order, bool (*isDue)());
    static std::vector<int> Present();  // functions of the hints that are due, in their order
};
