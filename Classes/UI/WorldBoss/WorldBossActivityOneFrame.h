#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// A duel with a world boss.
class WorldBossActivityOneFrame : public BaseFrame {
  public:
    static inline Single<WorldBossActivityOneFrame> m_pThis;
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("WorldBossActivityOneFrame::Show"); }
};
