#pragma once
#include "Classes/Logic/PlayerBase.h"
#include "engine/Log.h"

// Whoever the user visits or attacks.
class ChoosePlayer : public PlayerBase {
  public:
    ChoosePlayer() : PlayerBase(Player_Opponent) {}
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    bool IsAttacked() { return Unbuilt("ChoosePlayer::IsAttacked"); }  // false: only visited
    void SetHeadInfo(u32) { Unbuilt("ChoosePlayer::SetHeadInfo"); }
};

inline ChoosePlayer* GetChoosePlayer() {
    static ChoosePlayer player;
    return &player;
}
