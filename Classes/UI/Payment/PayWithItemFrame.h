#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Asks before an item pays for something.
class PayWithItemFrame : public BaseFrame {
  public:
    static inline Single<PayWithItemFrame> m_pThis;
    void DoPay(int, const std::vector<int>&, BaseFrame*) { UnbuiltScreen("PayWithItemFrame::DoPay"); }
};
