#pragma once
#include "Classes/UI/Hero/HeroPostFrame.h"
#include "Classes/UI/Main/E_BtnFuncType.h"

// Posts a hero at a totem, which uses his skill up to the totem's own level.
class HeroNewTotemFrame : public HeroPostFrame {
  public:
    static inline Single<HeroNewTotemFrame> m_pThis;
    HeroNewTotemFrame() : HeroPostFrame("HeroNewTotemFrame.xml", HeroPost_Totem, Btn_HeroTotem) {}

  private:
    void _initUI() override;
    bool _isListed(const Hero& hero) override;
    void _refreshPost() override;
    void _fillHero(D_Canvas& cell, Hero& hero) override;
    void _posting() override;
};
