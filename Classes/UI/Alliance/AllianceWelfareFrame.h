#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// What the alliance gives its members.
class AllianceWelfareFrame : public BaseFrame {
  public:
    static inline Single<AllianceWelfareFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int, bool) { UnbuiltScreen("AllianceWelfareFrame::Show"); }
    void RespFunctionState(const char*) { Unbuilt("AllianceWelfareFrame::RespFunctionState"); }
};
