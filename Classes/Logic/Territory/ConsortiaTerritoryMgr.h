/*
 * One shared manager, reached through m_pThis, that keeps no state of its own: its methods pass
 * their qualified names to Unbuilt, and those with a result return what it yields.
 */
#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The alliance's territory war.
class ConsortiaTerritoryMgr {
  public:
    static inline Single<ConsortiaTerritoryMgr> m_pThis;
    bool FinishTerritoryBattle() { return Unbuilt("ConsortiaTerritoryMgr::FinishTerritoryBattle"); }
    void OnTYEnterForeground() { Unbuilt("ConsortiaTerritoryMgr::OnTYEnterForeground"); }
    int GetPhase() { return Unbuilt("ConsortiaTerritoryMgr::GetPhase"); }  // 0 and 4: no war
    u32 GetTime() { return Unbuilt("ConsortiaTerritoryMgr::GetTime"); }
};
