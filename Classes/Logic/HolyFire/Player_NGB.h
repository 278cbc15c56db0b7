#pragma once
#include "Classes/Logic/Player/My.h"
#include "engine/Log.h"

// The alliances' season battle.
class Player_NGB {
  public:
    bool HasNGBEntry() { return Unbuilt("Player::HasNGBEntry"); }
};
