#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The user's alliance.
class ConsortiaNewMainFrame : public BaseFrame {
  public:
    static inline Single<ConsortiaNewMainFrame> m_pThis;
    void Show() override { UnbuiltScreen("ConsortiaNewMainFrame::Show"); }
};
