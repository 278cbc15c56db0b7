#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// How a battle of the classic tower defence ended.
class TDBattleReportFrame : public BaseFrame {
  public:
    static inline Single<TDBattleReportFrame> m_pThis;
    using BaseFrame::Show;
    void Show(const char*) { Unbuilt("TDBattleReportFrame::Show"); }  // of message 3936
};
