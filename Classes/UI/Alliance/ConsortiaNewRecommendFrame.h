#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Alliances that would take the user.
class ConsortiaNewRecommendFrame : public BaseFrame {
  public:
    static inline Single<ConsortiaNewRecommendFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int, bool) { UnbuiltScreen("ConsortiaNewRecommendFrame::Show"); }
};
