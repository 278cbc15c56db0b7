#pragma once
#include "engine/Log.h"
#include "map/NormalMap.h"
class Building;
class INode;

// A map with what happens on it.
class BaseScene {
  public:
    virtual ~BaseScene() = default;
    virtual NormalMap* GetMapLayer() { return Unbuilt("BaseScene::GetMapLayer"); }
    virtual void ResetAll() { Unbuilt("BaseScene::ResetAll"); }
    void Update(float) { Unbuilt("BaseScene::Update"); }
    virtual void Reshow() { Unbuilt("BaseScene::Reshow"); }
    void HideDefenseView(float, bool) { Unbuilt("BaseScene::HideDefenseView"); }
    void AddBuilding(Building*, bool) { Unbuilt("BaseScene::AddBuilding"); }
    void UdataBuildingCapacity(Building*) { Unbuilt("BaseScene::UdataBuildingCapacity"); }
    void SetAdvancedStatus(INode*, int, int, int, int) { Unbuilt("BaseScene::SetAdvancedStatus"); }
    void SetSelectedStatus(INode*, bool) { Unbuilt("BaseScene::SetSelectedStatus"); }
};
