#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The hub of all activities.
class ActivityExNewFrame : public BaseFrame {
  public:
    static inline Single<ActivityExNewFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int, int, bool) { UnbuiltScreen("ActivityExNewFrame::Show"); }
};
