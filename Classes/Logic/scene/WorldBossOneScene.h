#pragma once
#include "Classes/Logic/scene/EditScene.h"

// Where the player lays out a copy of the city against a world boss.
class WorldBossOneScene : public EditScene {
  public:
    WorldBossOneScene() : EditScene(Owner_WorldBoss) {}
    void InitBoss(int map) { Init(map); }
};
