#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The battle pass.
class BPSubFrame : public BaseFrame {
  public:
    static inline Single<BPSubFrame> m_pThis;
    void Refresh() { Unbuilt("BPSubFrame::Refresh"); }
    void Sel(int) { UnbuiltScreen("BPSubFrame::Sel"); }
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("BPSubFrame::Show"); }
};
