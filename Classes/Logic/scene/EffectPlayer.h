#pragma once
#include "engine/Log.h"

class INode;

// Plays the numbered effects of battles over nodes.
class EffectPlayer {
  public:
    static EffectPlayer* GetInstance() {
        static EffectPlayer player;
        return &player;
    }
    void Play(INode*, int) { Unbuilt("EffectPlayer::Play"); }
};
