/*
 * Gives the program one shared festival object, whose methods each pass their name to Unbuilt.
 */
#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The user's state in festivals.
class PlayerFestival {
  public:
    // Being inline, it is one object however many files include this.
    static inline Single<PlayerFestival> m_pThis;
    void CleanFestivalBattleItemEvent() { Unbuilt("PlayerFestival::CleanFestivalBattleItemEvent"); }
    void UpdateFestivalBuilding() { Unbuilt("PlayerFestival::UpdateFestivalBuilding"); }
    void Clear() { Unbuilt("PlayerFestival::Clear"); }
    void Update(float) { Unbuilt("PlayerFestival::Update"); }
};
