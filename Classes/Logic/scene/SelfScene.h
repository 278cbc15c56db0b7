#pragma once
#include "Classes/Logic/scene/BaseScene.h"
#include "engine/Log.h"
class Building;
class INode;

// The user's city.
class SelfScene : public BaseScene {
  public:
    int Init(int) { return Unbuilt("SelfScene::Init"); }  // the number of map units to load
    bool LoadMap(int&) {                                  // true: all are loaded
        Unbuilt("SelfScene::LoadMap");
        return true;
    }
    int ChangeMap(int, bool) { return Unbuilt("SelfScene::ChangeMap"); }
    void UpdateAllTip() { Unbuilt("SelfScene::UpdateAllTip"); }
    bool IsOnBuilding() { return Unbuilt("SelfScene::IsOnBuilding"); }
    void CancelTestAddBuilding() { Unbuilt("SelfScene::CancelTestAddBuilding"); }
    void UpDate(float) { Unbuilt("SelfScene::UpDate"); }
    void HeroAltarStateClear() { Unbuilt("SelfScene::HeroAltarStateClear"); }
    void ClearBuildings() { Unbuilt("SelfScene::ClearBuildings"); }
    bool TestAddBuilding(int, int, int, int) { return Unbuilt("SelfScene::TestAddBuilding"); }
    void RemoveBuilding(Building*) { Unbuilt("SelfScene::RemoveBuilding"); }
    void ReplaceBuilding(Building*, INode*) { Unbuilt("SelfScene::ReplaceBuilding"); }
    void ReplaceBatchBuilding(const std::vector<Building*>&) { Unbuilt("SelfScene::ReplaceBatchBuilding"); }
    void ContinuouslyBuild(u16, u16, u16) { Unbuilt("SelfScene::ContinuouslyBuild"); }
    void MoveNode(INode*) { Unbuilt("SelfScene::MoveNode"); }
    void RefreshSelectedStatus(Building*) { Unbuilt("SelfScene::RefreshSelectedStatus"); }
    void RemoveBuildFree(Building*) { Unbuilt("SelfScene::RemoveBuildFree"); }
    void UpdateBuildFree(Building*) { Unbuilt("SelfScene::UpdateBuildFree"); }
    void SetBuildingGainres(Building*) { Unbuilt("SelfScene::SetBuildingGainres"); }
    void UpdateBuildingProgress(Building*) { Unbuilt("SelfScene::UpdateBuildingProgress"); }
    void UpdateBarrackSpace(Building*) { Unbuilt("SelfScene::UpdateBarrackSpace"); }
    void UpdateHeroAltar() { Unbuilt("SelfScene::UpdateHeroAltar"); }
    void UpdateCityCenterTip() { Unbuilt("SelfScene::UpdateCityCenterTip"); }
    void UpdateHeroSiteSpace(Building*) { Unbuilt("SelfScene::UpdateHeroSiteSpace"); }
    void UpdateTrainingCampHeroSynthesis() { Unbuilt("SelfScene::UpdateTrainingCampHeroSynthesis"); }
    void UpdateTraining() { Unbuilt("SelfScene::UpdateTraining"); }
    void UpdateSoldierLevel(int, u8) { Unbuilt("SelfScene::UpdateSoldierLevel"); }
    void UpdatePetHouse() { Unbuilt("SelfScene::UpdatePetHouse"); }
    void UpdatePropRoomSpace() { Unbuilt("SelfScene::UpdatePropRoomSpace"); }
    void UpdateRacingFight() { Unbuilt("SelfScene::UpdateRacingFight"); }
    void UpdateSoulArmsTip() { Unbuilt("SelfScene::UpdateSoulArmsTip"); }
    void UpDateSmithyTask() { Unbuilt("SelfScene::UpDateSmithyTask"); }
    void UpdateBuildPandoraNumber(int) { Unbuilt("SelfScene::UpdateBuildPandoraNumber"); }
    void UpdateHeroCampBuilding() { Unbuilt("SelfScene::UpdateHeroCampBuilding"); }
    void UpdateGoblinBuildingGainres(Building*, bool) { Unbuilt("SelfScene::UpdateGoblinBuildingGainres"); }
    void CreateHpProgress(INode*, float, float) { Unbuilt("SelfScene::CreateHpProgress"); }
    void ModifyHpProgress(INode*, float) { Unbuilt("SelfScene::ModifyHpProgress"); }
    void RemoveHpProgress(INode*) { Unbuilt("SelfScene::RemoveHpProgress"); }
};
