#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// What a run of the arms race has brought.
class MiniGameArmsRaceResultFrame : public BaseFrame {
  public:
    static inline Single<MiniGameArmsRaceResultFrame> m_pThis;
    void RefreshInfo(u8, u32, bool) { Unbuilt("MiniGameArmsRaceResultFrame::RefreshInfo"); }
};
