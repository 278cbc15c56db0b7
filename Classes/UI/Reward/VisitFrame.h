#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// What stands over a visited city.
class VisitFrame : public BaseFrame {
  public:
    static inline Single<VisitFrame> m_pThis;
    void SetRecoveryShow() { Unbuilt("VisitFrame::SetRecoveryShow"); }
    void RefreshTipBtn() { Unbuilt("VisitFrame::RefreshTipBtn"); }
};
