#pragma once
#include "Classes/Logic/scene/BaseScene.h"
#include "engine/Log.h"

// The hall where a team gathers.
class TeamScene : public BaseScene {
  public:
    void Init(int) { Unbuilt("TeamScene::Init"); }
};
