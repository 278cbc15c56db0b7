#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

enum E_PayItem : int { PayItem_Trumpet = 2 };

// Buys some of an item where it is needed.
class PayItemAlertFrame : public BaseFrame {
  public:
    static inline Single<PayItemAlertFrame> m_pThis;
    void DoPay(int, BaseFrame*) { UnbuiltScreen("PayItemAlertFrame::DoPay"); }
};
