#pragma once
#include "Classes/Logic/scene/SelfScene.h"
#include "engine/Log.h"

// The city that a team defends.
class GuardScene : public SelfScene {
  public:
    void InitGuard() { Unbuilt("GuardScene::InitGuard"); }
};
