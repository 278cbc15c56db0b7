#pragma once
#include "Classes/Logic/Player/My.h"
#include "engine/Log.h"

// The battle of five alliances.
class Player_ConsortiaBattle {
  public:
    bool IsConsortiaBattleValid() { return Unbuilt("Player::IsConsortiaBattleValid"); }
    u32 GetConsortiaBattleTime() { return Unbuilt("Player::GetConsortiaBattleTime"); }
};
