#pragma once
#include "Classes/UI/Hero/HeroNewListFilterFrame.h"

// The filter for the list of soul arms: by their heroes, or only the player's own.
class HeroNewSoulArmsListFilterFrame : public HeroNewListFilterFrame {
  public:
    static inline Single<HeroNewSoulArmsListFilterFrame> m_pThis;
    HeroNewSoulArmsListFilterFrame() : HeroNewListFilterFrame("HeroNewSoulArmsListFilterFrame.xml") {}
};
