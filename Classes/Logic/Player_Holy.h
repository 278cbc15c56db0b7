/*
 * Gives access to the holy relics, their battle data and the free draw through one shared object,
 * whose methods pass their names to Unbuilt.
 */
#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"

// The declaration alone is enough, as the class is only used through a pointer here.
class IBaseProcessor;
struct T_HeroHoly_Data {
    u32 amount;
};

// The user's holy relics.
class Player_Holy {
  public:
    static inline Single<Player_Holy> m_pThis;
    void SetHolyBattleData(IBaseProcessor*) { Unbuilt("Player_Holy::SetHolyBattleData"); }
    int GetFreeResidueTime() { return Unbuilt("Player_Holy::GetFreeResidueTime"); }  // seconds to the next free draw
    const T_HeroHoly_Data* GetHeroHolyData(int) { return Unbuilt("Player_Holy::GetHeroHolyData"); }
    void LessenFreeResidueTime(float) { Unbuilt("Player_Holy::LessenFreeResidueTime"); }
};
