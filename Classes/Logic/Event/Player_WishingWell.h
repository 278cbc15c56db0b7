#pragma once
#include "Classes/Logic/Player/My.h"
#include "engine/Log.h"

// The wishing well.
class Player_WishingWell {
  public:
    int GetWishingWellRewardText() { return Unbuilt("Player::GetWishingWellRewardText"); }  // 0: no theme of its own
};
