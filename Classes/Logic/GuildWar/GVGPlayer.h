#pragma once
#include "Classes/Logic/Player/PlayerBase.h"
#include "engine/Log.h"

// The user in the guild-war world.
class GVGPlayer : public PlayerBase {
  public:
    GVGPlayer() : PlayerBase(Player_GuildWar) {}
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    void Update(float) { Unbuilt("GVGPlayer::Update"); }
};

inline GVGPlayer* GetGVGPlayer() {
    static GVGPlayer player;
    return &player;
}
