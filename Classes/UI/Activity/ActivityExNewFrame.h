/*
 * Declares one shared screen object and keeps BaseFrame's Show callable beside the three-argument
 * overload, which would otherwise hide it.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The events that run now.
class ActivityExNewFrame : public BaseFrame {
  public:
    static inline Single<ActivityExNewFrame> m_pThis;
    using BaseFrame::Show;
    void RefreshRed4SlotMachine() { Unbuilt("ActivityExNewFrame::RefreshRed4SlotMachine"); }
    void Show(int, int, bool) { UnbuiltScreen("ActivityExNewFrame::Show"); }
};
