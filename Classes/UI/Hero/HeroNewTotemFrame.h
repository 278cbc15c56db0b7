#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

class Building;

// The hero of a totem.
class HeroNewTotemFrame : public BaseFrame {
  public:
    static inline Single<HeroNewTotemFrame> m_pThis;
    using BaseFrame::Show;
    void Show(Building*, bool) { UnbuiltScreen("HeroNewTotemFrame::Show"); }
};
