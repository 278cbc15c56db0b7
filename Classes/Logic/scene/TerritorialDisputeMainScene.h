#pragma once
#include "Classes/Logic/scene/IScene.h"
#include "engine/Log.h"

// The map of the territories.
class TerritorialDisputeMainScene : public IScene {
  public:
    void Init() { Unbuilt("TerritorialDisputeMainScene::Init"); }
};
