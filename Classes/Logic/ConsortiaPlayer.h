#pragma once
#include "Classes/Logic/PlayerBase.h"
#include "engine/Log.h"

// The city of the alliance.
class ConsortiaPlayer : public PlayerBase {
  public:
    ConsortiaPlayer() : PlayerBase(Player_AllianceCity) {}
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    bool IsMember();  // the user belongs to an alliance
    void Update(float) { Unbuilt("ConsortiaPlayer::Update"); }
    void OnEnterBackground() { Unbuilt("ConsortiaPlayer::OnEnterBackground"); }
    bool OnEnterForeground() { return Unbuilt("ConsortiaPlayer::OnEnterForeground"); }
    void ServerRespGuildDefendReplay(const char*) { Unbuilt("ConsortiaPlayer::ServerRespGuildDefendReplay"); }
};

inline ConsortiaPlayer* GetConsortiaPlayer() {
    static ConsortiaPlayer player;
    return &player;
}
