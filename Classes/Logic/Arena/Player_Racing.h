#pragma once
#include "Classes/Logic/Player/My.h"
#include "engine/Log.h"

// The ladder on which players fight for their ranks.
class Player_Racing {
  public:
    void SetRacingNum(u32) { Unbuilt("Player::SetRacingNum"); }
    bool CheckRacingTime(bool) { return Unbuilt("Player::CheckRacingTime"); }
    bool CanRace() { return Unbuilt("Player::CanRace"); }
};
