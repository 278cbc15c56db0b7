#pragma once
#include "Classes/UI/Hero/HeroNewListFilterFrame.h"

// The filter of lists that ask for quality alone.
class ChipExchangeListFilterFrame : public HeroNewListFilterFrame {
  public:
    static inline Single<ChipExchangeListFilterFrame> m_pThis;
    ChipExchangeListFilterFrame() : HeroNewListFilterFrame("ChipExchangeListFilterFrame.xml") {}
};
