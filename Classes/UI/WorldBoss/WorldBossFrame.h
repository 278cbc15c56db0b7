#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The world boss.
class WorldBossFrame : public BaseFrame {
  public:
    static inline Single<WorldBossFrame> m_pThis;
    void Show() override { Unbuilt("WorldBossFrame::Show"); }
};
