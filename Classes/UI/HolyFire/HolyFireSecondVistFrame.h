#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The layout of a city that defends the holy fire.
class HolyFireSecondVistFrame : public BaseFrame {
  public:
    static inline Single<HolyFireSecondVistFrame> m_pThis;
    void CopyUpdate() { Unbuilt("HolyFireSecondVistFrame::CopyUpdate"); }
    void RefreshFrame(int) { Unbuilt("HolyFireSecondVistFrame::RefreshFrame"); }
};
