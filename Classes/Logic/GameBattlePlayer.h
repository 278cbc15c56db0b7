#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

// Plays battle videos.
class GameBattlePlayer {
  public:
    static GameBattlePlayer* Instance() {
        static GameBattlePlayer object;
        return &object;
    }
    void GameVideoPlay() { Unbuilt("GameBattlePlayer::GameVideoPlay"); }
    void Reset() { Unbuilt("GameBattlePlayer::Reset"); }
};
