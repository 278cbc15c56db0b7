#pragma once
#include "Classes/UI/Hero/HeroPostFrame.h"
#include "Classes/UI/Main/E_BtnFuncType.h"

// Posts a hero at a house.
class HeroNewSiteFrame : public HeroPostFrame {
  public:
    static inline Single<HeroNewSiteFrame> m_pThis;
    HeroNewSiteFrame() : HeroPostFrame("HeroNewSiteFrame.xml", HeroPost_Base, Btn_Open) {}

  private:
    void _initUI() override;
    bool _isListed(const Hero& hero) override;
    void _refreshPost() override;
    void _fillItems(Hero& hero);
    void _fillRunes(Hero& hero);
};
