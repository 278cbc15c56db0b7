#pragma once
#include "Classes/UI/Hero/HeroUpgradeBaseSubFrame.h"

// Promotes a hero who has reached the highest level of his star to the next one.
class HeroNewPromotionSubFrame : public HeroUpgradeBaseSubFrame {
  public:
    static inline Single<HeroNewPromotionSubFrame> m_pThis;
    HeroNewPromotionSubFrame() : HeroUpgradeBaseSubFrame("HeroNewPromotionSubFrame.xml") {}
    void PlayUpdateAction();  // once all can be paid; the request goes out in its middle

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh(bool keepOffset) override;
    void _refreshItems();
    void _refreshProperties();
    void _onClickButtonSubmit();

    bool m_isRequesting = false;
};
