#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The user's own page.
class PersonalCenterFrame : public BaseFrame {
  public:
    static inline Single<PersonalCenterFrame> m_pThis;
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("PersonalCenterFrame::Show"); }
};
