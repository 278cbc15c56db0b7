#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"
union MSG_RESP_SPEEDBUILDING_ITEM;

// Speeds up a building.
class BuildUpgradeAddTimeFrame : public BaseFrame {
  public:
    static inline Single<BuildUpgradeAddTimeFrame> m_pThis;
    void Server_RequestAdsUpGradeBuild() { Unbuilt("BuildUpgradeAddTimeFrame::Server_RequestAdsUpGradeBuild"); }
    void Update(float) { Unbuilt("BuildUpgradeAddTimeFrame::Update"); }
    void InitFirstData() { Unbuilt("BuildUpgradeAddTimeFrame::InitFirstData"); }
    void Reflash(int) { Unbuilt("BuildUpgradeAddTimeFrame::Reflash"); }
    void ReflashItem() { Unbuilt("BuildUpgradeAddTimeFrame::ReflashItem"); }
    void Server_RespSpeedBuildItem(MSG_RESP_SPEEDBUILDING_ITEM*, int) {
        Unbuilt("BuildUpgradeAddTimeFrame::Server_RespSpeedBuildItem");
    }
    void UseMultipleItem() { Unbuilt("BuildUpgradeAddTimeFrame::UseMultipleItem"); }
};
