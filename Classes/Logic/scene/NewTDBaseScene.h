#pragma once
#include "Classes/Logic/scene/IScene.h"
#include "engine/Log.h"

// A tower defence.
class NewTDBaseScene : public IScene {
  public:
    void InitMap(int) { Unbuilt("NewTDBaseScene::InitMap"); }
};
