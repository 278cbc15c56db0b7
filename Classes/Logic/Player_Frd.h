#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The user's friends.
class Player_Frd {
  public:
    static inline Single<Player_Frd> m_pThis;
    int GetCanReceiveFrdLoveNum() { return Unbuilt("Player_Frd::GetCanReceiveFrdLoveNum"); }
    void UpdateDialBuilding() { Unbuilt("Player_Frd::UpdateDialBuilding"); }
    void Clear() { Unbuilt("Player_Frd::Clear"); }
};
