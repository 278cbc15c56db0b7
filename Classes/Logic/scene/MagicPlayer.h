#pragma once
#include "engine/Log.h"

class INode;

// The spells that the user casts in battles.
class MagicPlayer {
  public:
    static MagicPlayer* GetInstance() {
        static MagicPlayer player;
        return &player;
    }
    void MoveMagicNode(INode*, float, float, float) { Unbuilt("MagicPlayer::MoveMagicNode"); }
    bool IsPlaying() { return Unbuilt("MagicPlayer::IsPlaying"); }
};
