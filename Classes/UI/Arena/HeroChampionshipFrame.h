#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The heroes' championship.
class HeroChampionshipFrame : public BaseFrame {
  public:
    static inline Single<HeroChampionshipFrame> m_pThis;
    using BaseFrame::Show;
    void Show(bool) { Unbuilt("HeroChampionshipFrame::Show"); }
};
