#pragma once
#include "Classes/Logic/scene/IScene.h"
#include "engine/Log.h"

// The gates of an enemy.
class EnemyGatesScene : public IScene {
  public:
    void InitMap(int) { Unbuilt("EnemyGatesScene::InitMap"); }
};
