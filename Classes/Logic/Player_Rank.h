#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The rankings.
class Player_Rank {
  public:
    static inline Single<Player_Rank> m_pThis;
    bool IsCanWorship() { return !Unbuilt("Player_Rank::IsCanWorship"); }  // false: the user should look there
    void Clear() { Unbuilt("Player_Rank::Clear"); }
    void Update(float) { Unbuilt("Player_Rank::Update"); }
};
