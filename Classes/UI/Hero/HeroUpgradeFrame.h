#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Raises a hero's level.
class HeroUpgradeFrame : public BaseFrame {
  public:
    static inline Single<HeroUpgradeFrame> m_pThis;
    bool IsAutoUpgradeEnabled() const { return Unbuilt("HeroUpgradeFrame::IsAutoUpgradeEnabled"); }
};
