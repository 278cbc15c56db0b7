#pragma once
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Hero/HeroUpgradeBaseSubFrame.h"

// Awakens a hero: he becomes the next form of himself. That costs red essence, an item and other heroes of his kind.
class HeroNewAwakeSubFrame : public HeroUpgradeBaseSubFrame {
  public:
    static inline Single<HeroNewAwakeSubFrame> m_pThis;
    HeroNewAwakeSubFrame() : HeroUpgradeBaseSubFrame("HeroNewAwakeSubFrame.xml") {}
    void GetSortedHeroes(std::vector<Hero*>& heroes) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh(bool keepOffset) override;
    void _initItems();
    void _refreshItems();
    void _refreshProperties();
    bool _buyItems();  // buys the missing items; false: they aren't for sale
    void _chooseHeroes();
    void _onClickButtonSubmit();
    void _onClickButtonGo();
    void _awakeHero();
    void _playAwakeEffect(u16 effect);

    MSG_REQUEST_HERO_AWAKE m_request{};  // filled as the player chooses the heroes who are given up
    PendingAnswer m_isRequesting;
};
