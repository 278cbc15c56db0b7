#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The user in the guild war.
class Player_GVG {
  public:
    static inline Single<Player_GVG> m_pThis;
    bool IsLoading(int) { return Unbuilt("Player_GVG::IsLoading"); }
    int GetStatus(int) { return Unbuilt("Player_GVG::GetStatus"); }
    u32 GetTime(int) { return Unbuilt("Player_GVG::GetTime"); }
    bool IsGVGThorns() { return Unbuilt("Player_GVG::IsGVGThorns"); }  // the nations' world
    bool IsHeroInTeam(int) { return Unbuilt("Player_GVG::IsHeroInTeam"); }
};
