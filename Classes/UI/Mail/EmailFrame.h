#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The mail.
class EmailFrame : public BaseFrame {
  public:
    static inline Single<EmailFrame> m_pThis;
    void Update(float) { Unbuilt("EmailFrame::Update"); }
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("EmailFrame::Show"); }
};
