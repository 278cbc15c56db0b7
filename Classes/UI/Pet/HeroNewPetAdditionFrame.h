#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// What pets give their owner.
class HeroNewPetAdditionFrame : public BaseFrame {
  public:
    static inline Single<HeroNewPetAdditionFrame> m_pThis;
    using BaseFrame::Show;
    void Show(int) { UnbuiltScreen("HeroNewPetAdditionFrame::Show"); }
};
