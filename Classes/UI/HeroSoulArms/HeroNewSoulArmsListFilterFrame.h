#pragma once
#include "Classes/UI/Hero/HeroNewListFilterFrame.h"

// What the list of soul arms shows: by the heroes they are for, or the player's own alone.
class HeroNewSoulArmsListFilterFrame : public HeroNewListFilterFrame {
  public:
    static inline Single<HeroNewSoulArmsListFilterFrame> m_pThis;
    HeroNewSoulArmsListFilterFrame() : HeroNewListFilterFrame("HeroNewSoulArmsListFilterFrame.xml") {}
};
