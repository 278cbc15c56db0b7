#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A hero of the alliance's city.
class CD_HeroFrame : public BaseFrame {
  public:
    static inline Single<CD_HeroFrame> m_pThis;
    void ShowHeroInfo(u16, int) { Unbuilt("CD_HeroFrame::ShowHeroInfo"); }
    void ShowHeroDonate(u16, int) { Unbuilt("CD_HeroFrame::ShowHeroDonate"); }
};
