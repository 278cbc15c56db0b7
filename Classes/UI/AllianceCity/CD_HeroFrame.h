#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// A hero of the alliance's city.
class CD_HeroFrame : public BaseFrame {
  public:
    static inline Single<CD_HeroFrame> m_pThis;
    void ShowHeroInfo(u16, int) { UnbuiltScreen("CD_HeroFrame::ShowHeroInfo"); }
    void ShowHeroDonate(u16, int) { UnbuiltScreen("CD_HeroFrame::ShowHeroDonate"); }
};
