#pragma once
#include "Classes/Logic/scene/SelfScene.h"
#include "engine/Log.h"

// The city against the world boss.
class WorldBossOneScene : public SelfScene {
  public:
    void InitBoss(int) { Unbuilt("WorldBossOneScene::InitBoss"); }
};
