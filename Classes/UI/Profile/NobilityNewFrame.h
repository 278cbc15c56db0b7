#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The ranks of nobility.
class NobilityNewFrame : public BaseFrame {
  public:
    static inline Single<NobilityNewFrame> m_pThis;
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("NobilityNewFrame::Show"); }
};
