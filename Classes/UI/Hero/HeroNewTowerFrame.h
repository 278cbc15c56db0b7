#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

class Building;

// The heroes of a tower.
class HeroNewTowerFrame : public BaseFrame {
  public:
    static inline Single<HeroNewTowerFrame> m_pThis;
    using BaseFrame::Show;
    void Show(Building*, bool) { UnbuiltScreen("HeroNewTowerFrame::Show"); }
};
