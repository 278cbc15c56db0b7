#pragma once
#include "Classes/Logic/scene/IScene.h"
#include "engine/Log.h"

// The world of the nations.
class ThornsScene : public IScene {
  public:
    void InitMap(const char*) { Unbuilt("ThornsScene::InitMap"); }
    void Update(float) { Unbuilt("ThornsScene::Update"); }
};
