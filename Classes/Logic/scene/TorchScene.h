#pragma once
#include "Classes/Logic/scene/IScene.h"
#include "engine/Log.h"

class Hero;

// Heroes fight hero against hero.
class TorchScene : public IScene {
  public:
    void Init(int) { Unbuilt("TorchScene::Init"); }
    void AddHero(Hero*, int, int) { Unbuilt("TorchScene::AddHero"); }  // of a camp, at one of its places
    void AddHeroEx(Hero*, int) { Unbuilt("TorchScene::AddHeroEx"); }   // where he stands already
};
