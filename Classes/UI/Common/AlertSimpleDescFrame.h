#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A long text.
class AlertSimpleDescFrame : public BaseFrame {
  public:
    static inline Single<AlertSimpleDescFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int, int, std::function<void(bool, int)>, bool) { Unbuilt("AlertSimpleDescFrame::Show"); }
};
