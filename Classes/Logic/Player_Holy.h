#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

struct T_HeroHoly_Data {
    u32 amount;
};

// The user's holy relics.
class Player_Holy {
  public:
    static inline Single<Player_Holy> m_pThis;
    const T_HeroHoly_Data* GetHeroHolyData(int) { return Unbuilt("Player_Holy::GetHeroHolyData"); }
    void LessenFreeResidueTime(float) { Unbuilt("Player_Holy::LessenFreeResidueTime"); }
};
