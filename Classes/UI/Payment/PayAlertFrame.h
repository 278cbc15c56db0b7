#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Asks before premium currency is spent.
class PayAlertFrame : public BaseFrame {
  public:
    static inline Single<PayAlertFrame> m_pThis;
    bool IsBackKeyIgnored() { return Unbuilt("PayAlertFrame::IsBackKeyIgnored"); }
};
