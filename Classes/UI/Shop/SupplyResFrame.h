#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Supplies missing resources.
class SupplyResFrame : public BaseFrame {
  public:
    static inline Single<SupplyResFrame> m_pThis;
    void Refresh() { Unbuilt("SupplyResFrame::Refresh"); }
    void Show() override { UnbuiltScreen("SupplyResFrame::Show"); }
};
