#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

namespace engine {
class Node;
}

// Plays what happens in a battle.
class ActionPlayer {
  public:
    static ActionPlayer* GetInstance() {
        static ActionPlayer object;
        return &object;
    }
    int GetSpeedUp() { return Unbuilt("ActionPlayer::GetSpeedUp"); }
    void SetSpeedUp(int) { Unbuilt("ActionPlayer::SetSpeedUp"); }
    void PlayViewEffect(engine::Node*, float, float) { Unbuilt("ActionPlayer::PlayViewEffect"); }
};
