#pragma once
#include "engine/Std.h"

// What would make the player stronger right now. Its feature tells, beside its screens:
//   static const GrowthHint s_hint(1013, 70, [] { return Player_Pet::m_pThis->GetGashaponDraws() > 0; });
struct GrowthHint {
    GrowthHint(int function, int order, bool (*isDue)());  // function: where "Go" leads, of the growth guide's table
    static std::vector<int> Present();                     // functions, the first to do first
};
