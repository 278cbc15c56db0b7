#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Speeds up a building.
class BuildUpgradeAddTimeFrame : public BaseFrame {
  public:
    static inline Single<BuildUpgradeAddTimeFrame> m_pThis;
    void Server_RequestAdsUpGradeBuild() { Unbuilt("BuildUpgradeAddTimeFrame::Server_RequestAdsUpGradeBuild"); }
};
