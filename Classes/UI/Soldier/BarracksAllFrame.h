#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The soldiers of all barracks.
class BarracksAllFrame : public BaseFrame {
  public:
    static inline Single<BarracksAllFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int) { Unbuilt("BarracksAllFrame::Show"); }  // the barracks it begins with
};
