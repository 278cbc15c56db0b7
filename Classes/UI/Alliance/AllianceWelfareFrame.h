#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// What the alliance gives its members.
class AllianceWelfareFrame : public BaseFrame {
  public:
    static inline Single<AllianceWelfareFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int, bool) { Unbuilt("AllianceWelfareFrame::Show"); }
    void RespFunctionState(const char*) { Unbuilt("AllianceWelfareFrame::RespFunctionState"); }
};
