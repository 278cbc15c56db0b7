#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

namespace engine {
class Node;
}
class Hero;
class INode;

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
    INode* GetHeroNode(Hero*, bool) { return Unbuilt("ActionPlayer::GetHeroNode"); }
    void PlayCollectAction(INode*, int) { Unbuilt("ActionPlayer::PlayCollectAction"); }
    void SetNodePosiont(INode*, int, int, int) { Unbuilt("ActionPlayer::SetNodePosiont"); }
    void RegisterRole(INode*) { Unbuilt("ActionPlayer::RegisterRole"); }
    void PlayAction(INode*, int, int, int, bool) { Unbuilt("ActionPlayer::PlayAction"); }
};
