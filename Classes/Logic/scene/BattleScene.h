#pragma once
#include "Classes/Logic/scene/BaseScene.h"
#include "engine/Log.h"
#include "map/MapManager.h"

// A city that is attacked.
class BattleScene : public BaseScene {
  public:
    void ChangeMap(int id) { Init(id); }
    void Init(int id) { _setMap(id, MapManager::Map_Normal, true); }
    void PlaySendSoldierEffect(int, int) { Unbuilt("BattleScene::PlaySendSoldierEffect"); }
    void AddMagicForReplay(int, int, int, int) { Unbuilt("BattleScene::AddMagicForReplay"); }
    void AddMagicNodeForReplay(int, int, int, int) { Unbuilt("BattleScene::AddMagicNodeForReplay"); }
};
