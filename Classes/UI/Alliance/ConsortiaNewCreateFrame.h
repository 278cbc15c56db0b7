#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Founds an alliance.
class ConsortiaNewCreateFrame : public BaseFrame {
  public:
    static inline Single<ConsortiaNewCreateFrame> m_pThis;
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("ConsortiaNewCreateFrame::Show"); }
    void DoCreateConsortia() { Unbuilt("ConsortiaNewCreateFrame::DoCreateConsortia"); }
};
