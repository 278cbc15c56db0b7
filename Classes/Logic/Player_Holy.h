#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"

// The user's holy relics.
class Player_Holy {
  public:
    static inline Single<Player_Holy> m_pThis;
    int GetFreeResidueTime() { return Unbuilt("Player_Holy::GetFreeResidueTime"); }  // seconds to the next free draw
};
