/*
 * Defines the player object for the sand table and the one way to reach its shared instance. It
 * sets its kind through PlayerBase and ignores UpdatePlayerData, so generic updates of player data
 * change nothing here.
 */
#pragma once
#include "Classes/Logic/PlayerBase.h"
#include "engine/Log.h"
union MSG_RESP_SETHEROLINEUP;

// The user on the sand table.
class PuzzlePlayer : public PlayerBase {
  public:
    PuzzlePlayer() : PlayerBase(Player_SandTable) {}
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    void Update(float) { Unbuilt("PuzzlePlayer::Update"); }
    void OnEnterForeground() { Unbuilt("PuzzlePlayer::OnEnterForeground"); }
    void OnEnterBackground() { Unbuilt("PuzzlePlayer::OnEnterBackground"); }
    void OnExit() { Unbuilt("PuzzlePlayer::OnExit"); }
    void Server_RespSetHeroLineup(MSG_RESP_SETHEROLINEUP*) { Unbuilt("PuzzlePlayer::Server_RespSetHeroLineup"); }
    int GetSP() { return Unbuilt("PuzzlePlayer::GetSP"); }              // its energy
    int GetBoughtSP() { return Unbuilt("PuzzlePlayer::GetBoughtSP"); }  // purchases of energy today
    void ReplaceOldShop() { Unbuilt("PuzzlePlayer::ReplaceOldShop"); }
};

inline PuzzlePlayer* GetPuzzlePlayer() {
    // Built at the first call and kept until the program ends; callers must not delete it.
    static PuzzlePlayer player;
    return &player;
}
