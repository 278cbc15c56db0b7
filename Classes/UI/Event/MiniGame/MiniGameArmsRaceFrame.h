#pragma once
#include "Classes/Net/NetCenter/MiniGameRecords.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// One run of the arms race.
class MiniGameArmsRaceFrame : public BaseFrame {
  public:
    static inline Single<MiniGameArmsRaceFrame> m_pThis;
    void Show(const MSG_RESP_ARMSRACE_BEGIN&) { UnbuiltScreen("MiniGameArmsRaceFrame::Show"); }
};
