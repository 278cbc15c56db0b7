#pragma once
#include "Classes/Logic/scene/IScene.h"
#include "engine/Log.h"

// Heroes fight hero against hero.
class TorchScene : public IScene {
  public:
    void Init(int) { Unbuilt("TorchScene::Init"); }
};
