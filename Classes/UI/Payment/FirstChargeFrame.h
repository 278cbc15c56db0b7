#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The gift for the first purchase.
class FirstChargeFrame : public BaseFrame {
  public:
    static inline Single<FirstChargeFrame> m_pThis;
    bool HasCharged() { return Unbuilt("FirstChargeFrame::HasCharged"); }
    int GetBuildTimeDiscount() { return Unbuilt("FirstChargeFrame::GetBuildTimeDiscount"); }  // in percent
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("FirstChargeFrame::Show"); }
    bool IsOpen() { return Unbuilt("FirstChargeFrame::IsOpen"); }
};
