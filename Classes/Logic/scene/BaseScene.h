#pragma once
#include "engine/Log.h"
#include "map/NormalMap.h"

// A map with what happens on it.
class BaseScene {
  public:
    virtual ~BaseScene() = default;
    virtual NormalMap* GetMapLayer() { return Unbuilt("BaseScene::GetMapLayer"); }
    virtual void ResetAll() { Unbuilt("BaseScene::ResetAll"); }
    virtual void Reshow() { Unbuilt("BaseScene::Reshow"); }
    void HideDefenseView(float, bool) { Unbuilt("BaseScene::HideDefenseView"); }
};
