#pragma once
#include "Classes/UI/Hero/HeroNewListFilterFrame.h"

// The filter of hero lists that offers only qualities.
class ChipExchangeListFilterFrame : public HeroNewListFilterFrame {
  public:
    static inline Single<ChipExchangeListFilterFrame> m_pThis;
    ChipExchangeListFilterFrame() : HeroNewListFilterFrame("ChipExchangeListFilterFrame.xml") {}
};
