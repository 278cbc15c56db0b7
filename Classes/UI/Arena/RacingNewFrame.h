#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The racing ladder.
class RacingNewFrame : public BaseFrame {
  public:
    static inline Single<RacingNewFrame> m_pThis;
    void DoRequest() { UnbuiltScreen("RacingNewFrame::DoRequest"); }
};
