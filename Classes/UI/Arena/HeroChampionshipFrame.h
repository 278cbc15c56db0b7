#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The heroes' championship.
class HeroChampionshipFrame : public BaseFrame {
  public:
    static inline Single<HeroChampionshipFrame> m_pThis;
    void RefreshDailyData() { Unbuilt("HeroChampionshipFrame::RefreshDailyData"); }
    using BaseFrame::Show;
    void Show(bool) { UnbuiltScreen("HeroChampionshipFrame::Show"); }
};
