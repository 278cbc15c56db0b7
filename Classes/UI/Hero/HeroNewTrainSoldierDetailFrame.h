#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A kind of soldier: what it can do, and what its next level brings.
class HeroNewTrainSoldierDetailFrame : public BaseFrame {
  public:
    static inline Single<HeroNewTrainSoldierDetailFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int, bool, bool) { Unbuilt("HeroNewTrainSoldierDetailFrame::Show"); }
};
