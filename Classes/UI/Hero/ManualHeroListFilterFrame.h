#pragma once
#include "Classes/UI/Hero/HeroNewListFilterFrame.h"

// The filter of lists that ask for quality and camp alone.
class ManualHeroListFilterFrame : public HeroNewListFilterFrame {
  public:
    static inline Single<ManualHeroListFilterFrame> m_pThis;
    ManualHeroListFilterFrame() : HeroNewListFilterFrame("ManualHeroListFilterFrame.xml") {}
};
