#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Supplies missing resources.
class SupplyResFrame : public BaseFrame {
  public:
    static inline Single<SupplyResFrame> m_pThis;
    void Refresh() { Unbuilt("SupplyResFrame::Refresh"); }
    void Show() override { Unbuilt("SupplyResFrame::Show"); }
};
