#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// What a battle with others against monsters has brought.
class MultiPveReportFrame : public BaseFrame {
  public:
    static inline Single<MultiPveReportFrame> m_pThis;
    void DoGetCard() { Unbuilt("MultiPveReportFrame::DoGetCard"); }  // one more
};
