#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

enum E_TipPopFrame : int { TipPop_Pet = 1, TipPop_HeroSoul = 2, TipPop_Hero = 3, TipPop_Dice = 5 };

// What a reward is that is neither an item nor a resource.
class TipPopFrame : public BaseFrame {
  public:
    static inline Single<TipPopFrame> m_pThis;
    void Show(E_TipPopFrame, u16, int) { UnbuiltScreen("TipPopFrame::Show"); }
};
