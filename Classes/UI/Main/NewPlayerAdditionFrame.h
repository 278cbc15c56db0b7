#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// What new players get on top.
class NewPlayerAdditionFrame : public BaseFrame {
  public:
    static inline Single<NewPlayerAdditionFrame> m_pThis;
    void RefreshTip() { Unbuilt("NewPlayerAdditionFrame::RefreshTip"); }
    using BaseFrame::Show;
    void Show(bool) { Unbuilt("NewPlayerAdditionFrame::Show"); }
};
