#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The sounds of a battle.
class ActionSoundPlayer {
  public:
    static inline Single<ActionSoundPlayer> m_pThis;
    void ClearAllSound() { Unbuilt("ActionSoundPlayer::ClearAllSound"); }
};
