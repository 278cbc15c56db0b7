#pragma once
#include "Classes/UI/Hero/HeroPostFrame.h"
#include "Classes/UI/Main/E_BtnFuncType.h"

// Posts a hero at a house; in modes with allies also a hero of theirs.
class HeroNewSiteFrame : public HeroPostFrame {
  public:
    static inline Single<HeroNewSiteFrame> m_pThis;
    HeroNewSiteFrame()
        : HeroPostFrame("HeroNewSiteFrame.xml", HeroPost_Base, Btn_Open, "#CanvasSite", "#ListBoxHeroes") {}
    void ShowAny();  // opens a house without a hero, or else any house; without houses the shop

  private:
    void _initUI() override;
    void _beginData() override;
    bool _isListed(const Hero& hero) override;
    void _refreshPost() override;
    void _browse(int step) override;
    void _placeList();
    void _fillItems(Hero& hero);
    void _fillRunes(Hero& hero);

    bool m_showsAllies = false;
    int m_listHeight = 0;  // without the tabs
};
