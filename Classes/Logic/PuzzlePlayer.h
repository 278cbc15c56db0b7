#pragma once
#include "Classes/Logic/PlayerBase.h"
#include "engine/Log.h"

// The user on the sand table.
class PuzzlePlayer : public PlayerBase {
  public:
    PuzzlePlayer() : PlayerBase(Player_SandTable) {}
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    void Update(float) { Unbuilt("PuzzlePlayer::Update"); }
    void OnEnterForeground() { Unbuilt("PuzzlePlayer::OnEnterForeground"); }
    void OnEnterBackground() { Unbuilt("PuzzlePlayer::OnEnterBackground"); }
    void OnExit() { Unbuilt("PuzzlePlayer::OnExit"); }
};

inline PuzzlePlayer* GetPuzzlePlayer() {
    static PuzzlePlayer player;
    return &player;
}
