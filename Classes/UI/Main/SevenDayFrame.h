#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The seven-day events.
class SevenDayFrame : public BaseFrame {
  public:
    static inline Single<SevenDayFrame> m_pThis;
    void ResetAll() { Unbuilt("SevenDayFrame::ResetAll"); }
    void Show() override { UnbuiltScreen("SevenDayFrame::Show"); }
};
