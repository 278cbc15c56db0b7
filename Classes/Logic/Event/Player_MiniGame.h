/*
 * Holds the single Player_MiniGame, whose one method drops its arguments and only calls Unbuilt.
 */
#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The user in the mini-games.
class Player_MiniGame {
  public:
    static inline Single<Player_MiniGame> m_pThis;
    void SetActivityEndTime(int, u32) { Unbuilt("Player_MiniGame::SetActivityEndTime"); }
};
