#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// A plan that pays as the user grows.
class NewHelicopterPlanFrame : public BaseFrame {
  public:
    static inline Single<NewHelicopterPlanFrame> m_pThis;
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("NewHelicopterPlanFrame::Show"); }
};
