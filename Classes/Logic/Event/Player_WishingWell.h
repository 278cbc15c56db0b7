/*
 * Passes each call about the wishing well to Unbuilt with a text that names the call. The three
 * server messages come in as bare const char* and aren't read here.
 */
#pragma once
#include "Classes/Logic/Player/My.h"
#include "engine/Log.h"

// The wishing well.
class Player_WishingWell {
  public:
    int GetWishingWellRewardText() { return Unbuilt("Player::GetWishingWellRewardText"); }  // 0: no theme of its own
    void Server_RespWishingWellTheme(const char*) { Unbuilt("Player_WishingWell::Server_RespWishingWellTheme"); }
    void Server_RespWishingWellWishing(const char*) { Unbuilt("Player_WishingWell::Server_RespWishingWellWishing"); }
    void Server_RespWishingWellRewards(const char*) { Unbuilt("Player_WishingWell::Server_RespWishingWellRewards"); }
};
