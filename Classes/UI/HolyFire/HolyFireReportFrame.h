#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The reports of battles for the holy fire.
class HolyFireReportFrame : public BaseFrame {
  public:
    static inline Single<HolyFireReportFrame> m_pThis;
    void ReplayBack(int) { Unbuilt("HolyFireReportFrame::ReplayBack"); }
};
