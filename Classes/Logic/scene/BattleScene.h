#pragma once
#include "Classes/Logic/scene/BaseScene.h"
#include "engine/Log.h"

// A city that is attacked.
class BattleScene : public BaseScene {
  public:
    void Init(int) { Unbuilt("BattleScene::Init"); }
};
