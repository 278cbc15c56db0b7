#pragma once
#include "Classes/UI/Hero/HeroNewListFilterFrame.h"

// The filter of hero lists that offers only quality and camp.
class ManualHeroListFilterFrame : public HeroNewListFilterFrame {
  public:
    static inline Single<ManualHeroListFilterFrame> m_pThis;
    ManualHeroListFilterFrame() : HeroNewListFilterFrame("ManualHeroListFilterFrame.xml") {}
};
