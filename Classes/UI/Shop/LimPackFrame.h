#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// A pack that is sold for a short time.
class LimPackFrame : public BaseFrame {
  public:
    static inline Single<LimPackFrame> m_pThis;
    void Show() override { UnbuiltScreen("LimPackFrame::Show"); }
};
