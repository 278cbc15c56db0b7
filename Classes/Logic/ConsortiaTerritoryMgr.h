/*
 * Gives the game its entry points into the territory war; each method passes its own name to
 * Unbuilt, and the class has no data of its own.
 */
#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The alliance's territory war.
class ConsortiaTerritoryMgr {
  public:
    static inline Single<ConsortiaTerritoryMgr> m_pThis;
    bool FinishTerritoryBattle() { return Unbuilt("ConsortiaTerritoryMgr::FinishTerritoryBattle"); }
    void OnTYEnterForeground() { Unbuilt("ConsortiaTerritoryMgr::OnTYEnterForeground"); }
    void Clear() { Unbuilt("ConsortiaTerritoryMgr::Clear"); }
    void Update(float) { Unbuilt("ConsortiaTerritoryMgr::Update"); }
};
