#pragma once
#include "Classes/Logic/scene/BaseScene.h"
#include "map/MapManager.h"

// A city that is attacked.
class BattleScene : public BaseScene {
  public:
    void ChangeMap(int id) { Init(id); }
    void Init(int id) { _setMap(id, MapManager::Map_Normal, true); }
};
