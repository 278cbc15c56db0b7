#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The user in the Pandora store.
class Player_Pandora {
  public:
    static inline Single<Player_Pandora> m_pThis;
    void SetGreedAsh(int) { Unbuilt("Player_Pandora::SetGreedAsh"); }
    void SetGreedChip(int) { Unbuilt("Player_Pandora::SetGreedChip"); }
};
