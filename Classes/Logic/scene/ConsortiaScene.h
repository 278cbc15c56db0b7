#pragma once
#include "Classes/Logic/scene/SelfScene.h"
#include "engine/Log.h"

// The alliance city.
class ConsortiaScene : public SelfScene {
  public:
    void InitAlliance(int) { Unbuilt("ConsortiaScene::InitAlliance"); }
};
