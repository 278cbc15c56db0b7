#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"

// The draws that bring new heroes.
class Player_HeroRecruit {
  public:
    static inline Single<Player_HeroRecruit> m_pThis;
    bool IsFree() { return Unbuilt("Player_HeroRecruit::IsFree"); }  // the next one costs nothing
};
