#pragma once
#include "Classes/Logic/PlayerBase.h"
#include "engine/Log.h"

// The copy of the city that the layout editor works on.
class EditPlayer : public PlayerBase {
  public:
    EditPlayer() : PlayerBase(Player_Editor) {}
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    void Update(float) { Unbuilt("EditPlayer::Update"); }
};

inline EditPlayer* GetEditPlayer() {
    static EditPlayer player;
    return &player;
}
