#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

class D_Control;

// The user's state in festivals.
class PlayerFestival {
  public:
    static inline Single<PlayerFestival> m_pThis;
    void CleanFestivalBattleItemEvent() { Unbuilt("PlayerFestival::CleanFestivalBattleItemEvent"); }
    void PlayFestivalItemEffect(D_Control*) { Unbuilt("PlayerFestival::PlayFestivalItemEffect"); }
    void StopFestivalItemEffect() { Unbuilt("PlayerFestival::StopFestivalItemEffect"); }
    bool IsFestivalItemValid(int) { return Unbuilt("PlayerFestival::IsFestivalItemValid"); }
    void UpdateFestivalBuilding() { Unbuilt("PlayerFestival::UpdateFestivalBuilding"); }
};
