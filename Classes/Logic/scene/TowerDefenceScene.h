#pragma once
#include "Classes/Logic/scene/IScene.h"
#include "engine/Log.h"

// A tower defence of the first kind.
class TowerDefenceScene : public IScene {
  public:
    void Init(int) { Unbuilt("TowerDefenceScene::Init"); }
};
