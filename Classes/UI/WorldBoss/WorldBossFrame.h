#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The world boss.
class WorldBossFrame : public BaseFrame {
  public:
    static inline Single<WorldBossFrame> m_pThis;
    void Show() override { UnbuiltScreen("WorldBossFrame::Show"); }
};
