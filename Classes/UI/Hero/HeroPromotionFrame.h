/*
 * Declares the promotion window, which is opened with Show for one hero and keeps him until Show
 * names another.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"

class Hero;
struct T_HeroInfo;
union MSG_RESP_UPGRADEHEROSTAR;

// Compares a hero with himself after his next star.
class HeroPromotionFrame : public FormBase {
  public:
    static inline Single<HeroPromotionFrame> m_pThis;
    HeroPromotionFrame() : FormBase("HeroPromotion.xml", Frame_Centred) {}
    void Show(Hero* hero);
    void ShowFrame() override;
    void Close(bool animated) override;
    void RespUpgradeHeroStar(MSG_RESP_UPGRADEHEROSTAR*);
    // Public because the payment for a promotion calls it, too, once it is done.
    void Promote();

  private:
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    void _stopHeroEffect();
    void _showHero(const T_HeroInfo& hero);
    void _refreshPromotion();
    void _fillCosts();

    // Null until the first Show; the window never deletes the hero.
    Hero* m_hero = nullptr;
};
