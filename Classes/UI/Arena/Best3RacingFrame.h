#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Best-of-three racing.
class Best3RacingFrame : public BaseFrame {
  public:
    static inline Single<Best3RacingFrame> m_pThis;
    void SetIsInit(bool) { Unbuilt("Best3RacingFrame::SetIsInit"); }
};
