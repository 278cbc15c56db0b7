#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

struct FunctionState {
    u32 endTime;
};

// The hall of battle modes.
class BattleEntraceFrame : public BaseFrame {
  public:
    static inline Single<BattleEntraceFrame> m_pThis;
    const FunctionState* GetFuncState(u8) { return Unbuilt("BattleEntraceFrame::GetFuncState"); }
    void RespFunctionState(const char*) { Unbuilt("BattleEntraceFrame::RespFunctionState"); }
    using BaseFrame::Show;
    void Show(int, bool) { UnbuiltScreen("BattleEntraceFrame::Show"); }
};
