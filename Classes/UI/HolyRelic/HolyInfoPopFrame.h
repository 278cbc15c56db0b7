/*
 * Passes a request to show a relic straight to UnbuiltScreen with its own name, ignoring both
 * arguments.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// What a relic is and does.
class HolyInfoPopFrame : public BaseFrame {
  public:
    static inline Single<HolyInfoPopFrame> m_pThis;
    void Show(const TypeResInfoBig&, bool) { UnbuiltScreen("HolyInfoPopFrame::Show"); }
};
