#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The heroes' camp.
class HeroCampFrame : public BaseFrame {
  public:
    static inline Single<HeroCampFrame> m_pThis;
    void Show() override { UnbuiltScreen("HeroCampFrame::Show"); }
};
