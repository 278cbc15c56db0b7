#pragma once
#include "Classes/Logic/PayInfo.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

enum E_PayAlertType : int { PayAlert_CreateBuilding = 1 };  // the action that is paid for

// Asks before premium currency is spent.
class PayAlertFrame : public BaseFrame {
  public:
    static inline Single<PayAlertFrame> m_pThis;
    bool IsBackKeyIgnored() { return Unbuilt("PayAlertFrame::IsBackKeyIgnored"); }
    void DoPay(E_PayInfoType, int, E_PayAlertType, const std::vector<int>&, BaseFrame*) {
        Unbuilt("PayAlertFrame::DoPay");
    }
};
