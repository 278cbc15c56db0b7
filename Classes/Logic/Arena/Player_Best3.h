#pragma once
#include "Classes/Logic/Player/My.h"
#include "engine/Log.h"

// Best of three: duels of three teams each.
class Player_Best3 {
  public:
    bool GoToBest3Racing() { return Unbuilt("Player::GoToBest3Racing"); }
    void RefreshTiem(float) { Unbuilt("Player::RefreshTiem"); }
};
