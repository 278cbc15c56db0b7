#pragma once
#include "Classes/Logic/scene/IScene.h"
#include "engine/Log.h"

// The sand table.
class PuzzleScene : public IScene {
  public:
    void Init(int) { Unbuilt("PuzzleScene::Init"); }
};
