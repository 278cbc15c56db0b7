#pragma once
#include "Classes/Logic/scene/BaseScene.h"
#include "engine/Log.h"

// A city layout that is edited.
class EditScene : public BaseScene {
  public:
    void Init(int) { Unbuilt("EditScene::Init"); }
};
