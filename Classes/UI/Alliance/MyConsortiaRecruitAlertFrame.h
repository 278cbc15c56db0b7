#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Confirms an invitation into the alliance.
class MyConsortiaRecruitAlertFrame : public BaseFrame {
  public:
    static inline Single<MyConsortiaRecruitAlertFrame> m_pThis;
    void ShowCheck(int, int) { Unbuilt("MyConsortiaRecruitAlertFrame::ShowCheck"); }
};
