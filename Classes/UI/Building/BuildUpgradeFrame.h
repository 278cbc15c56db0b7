#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Upgrades a building.
class BuildUpgradeFrame : public BaseFrame {
  public:
    static inline Single<BuildUpgradeFrame> m_pThis;
    void Reflash(int) { Unbuilt("BuildUpgradeFrame::Reflash"); }
    void ReflashBuildInfo() { Unbuilt("BuildUpgradeFrame::ReflashBuildInfo"); }
};
