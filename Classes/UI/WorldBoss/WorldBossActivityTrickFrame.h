#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The trick that weakens a world boss.
class WorldBossActivityTrickFrame : public BaseFrame {
  public:
    static inline Single<WorldBossActivityTrickFrame> m_pThis;
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("WorldBossActivityTrickFrame::Show"); }
};
