#pragma once
#include "Classes/Logic/Player/PlayerBase.h"
#include "engine/Log.h"

union MSG_RESP_HERO_CHAMPIONSHIP_BATTLE;

// A battle that the user watches.
class BattleWatchPlayer : public PlayerBase {
  public:
    BattleWatchPlayer() : PlayerBase(Player_WatchedBattle) {}
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    void Server_RespHeroChampionshipBattleReport(const char*) {
        Unbuilt("BattleWatchPlayer::Server_RespHeroChampionshipBattleReport");
    }
    void StartChampionshipBattle(const MSG_RESP_HERO_CHAMPIONSHIP_BATTLE*) {
        Unbuilt("BattleWatchPlayer::StartChampionshipBattle");
    }
    void Update(float) { Unbuilt("BattleWatchPlayer::Update"); }
};

inline BattleWatchPlayer* GetBattleWatchPlayer() {
    static BattleWatchPlayer player;
    return &player;
}
