#pragma once
#include "Classes/Logic/scene/BaseScene.h"

// The user's city.
class SelfScene : public BaseScene {
  public:
    int Init(int) { return Unbuilt("SelfScene::Init"); }  // the number of map units to load
    bool LoadMap(int&) {                                  // true: all are loaded
        Unbuilt("SelfScene::LoadMap");
        return true;
    }
    void ChangeMap(int, bool) { Unbuilt("SelfScene::ChangeMap"); }
    void UpdateAllTip() { Unbuilt("SelfScene::UpdateAllTip"); }
    bool IsOnBuilding() { return Unbuilt("SelfScene::IsOnBuilding"); }
    void CancelTestAddBuilding() { Unbuilt("SelfScene::CancelTestAddBuilding"); }
};
