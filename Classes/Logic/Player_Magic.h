#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"

// The spells that the user has in store.
class Player_Magic {
  public:
    static inline Single<Player_Magic> m_pThis;
    void UsingMagicCompleted(int) { Unbuilt("Player_Magic::UsingMagicCompleted"); }  // one is used up
};
