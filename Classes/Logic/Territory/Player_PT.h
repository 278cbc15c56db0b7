#pragma once
#include "Classes/Logic/Player/My.h"
#include "engine/Log.h"

// The territorial dispute between players.
class Player_PT {
  public:
    void SetPTDanScore(int) { Unbuilt("Player::SetPTDanScore"); }
    void SetPTHeroGripEndTime(int) { Unbuilt("Player::SetPTHeroGripEndTime"); }
    void ExitPT() { Unbuilt("Player::ExitPT"); }
    void AddPTHero(int) { Unbuilt("Player::AddPTHero"); }
    bool IsPTHero(int) { return Unbuilt("Player::IsPTHero"); }
    bool GoToPT() { return Unbuilt("Player::GoToPT"); }
};
