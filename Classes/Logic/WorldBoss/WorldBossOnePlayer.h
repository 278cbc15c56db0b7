#pragma once
#include "Classes/Logic/Player/PlayerBase.h"
#include "engine/Log.h"

// The world boss.
class WorldBossOnePlayer : public PlayerBase {
  public:
    WorldBossOnePlayer() : PlayerBase(Player_WorldBoss) {}
    void UpdatePlayerData(E_UpdatePlayerType) override {}
};

inline WorldBossOnePlayer* GetWorldBossOnePlayer() {
    static WorldBossOnePlayer player;
    return &player;
}
