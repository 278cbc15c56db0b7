#pragma once
#include "Classes/Logic/scene/IScene.h"
#include "engine/Log.h"

// A formation that is set up or watched.
class ArenaScene : public IScene {
  public:
    void Init(int) { Unbuilt("ArenaScene::Init"); }
};
