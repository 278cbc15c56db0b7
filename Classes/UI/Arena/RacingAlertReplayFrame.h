#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The replays of races.
class RacingAlertReplayFrame : public BaseFrame {
  public:
    static inline Single<RacingAlertReplayFrame> m_pThis;
    void ReplayBack(int) { Unbuilt("RacingAlertReplayFrame::ReplayBack"); }
};
