#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The racing ladder.
class RacingNewFrame : public BaseFrame {
  public:
    static inline Single<RacingNewFrame> m_pThis;
    void DoRequest() { Unbuilt("RacingNewFrame::DoRequest"); }
};
