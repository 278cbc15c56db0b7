/*
 * Both functions ignore their arguments and just pass their name to UnbuiltScreen; the inherited
 * Show stays callable beside them.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The codex.
class ManualFrane : public BaseFrame {
  public:
    static inline Single<ManualFrane> m_pThis;
    using BaseFrame::Show;
    void Show(int, int, bool, int) { UnbuiltScreen("ManualFrane::Show"); }
    void ShowClipExchange(int, int) { UnbuiltScreen("ManualFrane::ShowClipExchange"); }
};
