#pragma once
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Hero/HeroUpgradeBaseSubFrame.h"

// Promotes a hero who has reached the highest level of his star to the next one.
class HeroNewPromotionSubFrame : public HeroUpgradeBaseSubFrame {
  public:
    static inline Single<HeroNewPromotionSubFrame> m_pThis;
    HeroNewPromotionSubFrame() : HeroUpgradeBaseSubFrame("HeroNewPromotionSubFrame.xml") {}
    void PlayUpdateAction();  // called once the player can pay; the request is sent in the middle of the movement

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh(bool keepOffset) override;
    void _refreshItems();
    void _refreshProperties();
    void _onClickButtonSubmit();

    PendingAnswer m_isRequesting;
};
