#pragma once
#include "Classes/Logic/scene/SelfScene.h"

// The square on which a player builds his part of what a team defends.
class GuardScene : public SelfScene {
  public:
    void InitGuard();
    engine::Point FindRoom(int building);  // its first free cell, or (-1, -1)

  private:
    void InitPlayer() override;
};
