#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Leads an attack on a world boss.
class WorldBossActivityLeaderFrame : public BaseFrame {
  public:
    static inline Single<WorldBossActivityLeaderFrame> m_pThis;
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("WorldBossActivityLeaderFrame::Show"); }
    void RemoveHero(int) { Unbuilt("WorldBossActivityLeaderFrame::RemoveHero"); }
};
