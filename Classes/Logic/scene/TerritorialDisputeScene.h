#pragma once
#include "Classes/Logic/scene/ArenaScene.h"
#include "engine/Log.h"

// The battles for territories.
class TerritorialDisputeScene : public ArenaScene {
  public:
    void InitDispute() { Unbuilt("TerritorialDisputeScene::InitDispute"); }
};
