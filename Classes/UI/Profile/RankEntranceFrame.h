#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The rankings.
class RankEntranceFrame : public BaseFrame {
  public:
    static inline Single<RankEntranceFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int) { UnbuiltScreen("RankEntranceFrame::Show"); }
};
