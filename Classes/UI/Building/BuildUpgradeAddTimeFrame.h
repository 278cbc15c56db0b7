#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

class Building;
union MSG_RESP_SPEEDBUILDING_ITEM;

// Speeds up a building.
class BuildUpgradeAddTimeFrame : public BaseFrame {
  public:
    static inline Single<BuildUpgradeAddTimeFrame> m_pThis;
    static inline bool m_bPayConfirm = true;  // the user is asked before credit finishes a building
    void Server_RequestAdsUpGradeBuild() { Unbuilt("BuildUpgradeAddTimeFrame::Server_RequestAdsUpGradeBuild"); }
    void Update(float) { Unbuilt("BuildUpgradeAddTimeFrame::Update"); }
    void InitFirstData() { Unbuilt("BuildUpgradeAddTimeFrame::InitFirstData"); }
    void Reflash(int) { Unbuilt("BuildUpgradeAddTimeFrame::Reflash"); }
    void ReflashItem() { Unbuilt("BuildUpgradeAddTimeFrame::ReflashItem"); }
    void Server_RespSpeedBuildItem(MSG_RESP_SPEEDBUILDING_ITEM*, int) {
        Unbuilt("BuildUpgradeAddTimeFrame::Server_RespSpeedBuildItem");
    }
    void UseMultipleItem() { Unbuilt("BuildUpgradeAddTimeFrame::UseMultipleItem"); }
    void ShowBuilding(Building*) { Unbuilt("BuildUpgradeAddTimeFrame::ShowBuilding"); }
    int GetSpeedItemNum() { return Unbuilt("BuildUpgradeAddTimeFrame::GetSpeedItemNum"); }
};
