#pragma once
#include "Classes/Logic/scene/ArenaScene.h"
#include "engine/Log.h"

class Hero;

// The battles for territories.
class TerritorialDisputeScene : public ArenaScene {
  public:
    void AddHero(int, Hero*, int) { Unbuilt("TerritorialDisputeScene::AddHero"); }  // of a camp, at one of its places
    void InitDispute() { Unbuilt("TerritorialDisputeScene::InitDispute"); }
};
