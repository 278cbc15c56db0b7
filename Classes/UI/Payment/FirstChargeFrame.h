#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The gift for the first purchase.
class FirstChargeFrame : public BaseFrame {
  public:
    static inline Single<FirstChargeFrame> m_pThis;
    bool HasCharged() { return Unbuilt("FirstChargeFrame::HasCharged"); }
    int GetBuildTimeDiscount() { return Unbuilt("FirstChargeFrame::GetBuildTimeDiscount"); }  // in percent
    using BaseFrame::Show;
    void Show(bool) { Unbuilt("FirstChargeFrame::Show"); }
    bool IsOpen() { return Unbuilt("FirstChargeFrame::IsOpen"); }
};
