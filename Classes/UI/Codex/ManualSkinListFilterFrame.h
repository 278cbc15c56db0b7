#pragma once
#include "Classes/UI/Hero/HeroNewListFilterFrame.h"

// The filter for the list of heroes' looks: by their heroes, or only the player's own.
class ManualSkinListFilterFrame : public HeroNewListFilterFrame {
  public:
    static inline Single<ManualSkinListFilterFrame> m_pThis;
    ManualSkinListFilterFrame() : HeroNewListFilterFrame("HeroNewSoulArmsListFilterFrame.xml") {}

  private:
    void _setText() override;
};
