#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// What new players get on top.
class NewPlayerAdditionFrame : public BaseFrame {
  public:
    static inline Single<NewPlayerAdditionFrame> m_pThis;
    void RefreshTip() { Unbuilt("NewPlayerAdditionFrame::RefreshTip"); }
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("NewPlayerAdditionFrame::Show"); }
};
