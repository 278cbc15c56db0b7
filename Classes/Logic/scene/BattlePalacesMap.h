#pragma once
#include "Classes/Logic/scene/IScene.h"
#include "engine/Log.h"

// The world of the guild war.
class BattlePalacesMap : public IScene {
  public:
    void Init() { Unbuilt("BattlePalacesMap::Init"); }
};
