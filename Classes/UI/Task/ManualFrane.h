#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The codex.
class ManualFrane : public BaseFrame {
  public:
    static inline Single<ManualFrane> m_pThis;
    using BaseFrame::Show;
    void Show(int, int, bool, int) { Unbuilt("ManualFrane::Show"); }
};
