#pragma once
#include "Classes/UI/Common/FormBase.h"

class Hero;

// Compares a hero of the alliance's Domain with himself after his next star.
class CD_HeroPromotionFrame : public FormBase {
  public:
    static inline Single<CD_HeroPromotionFrame> m_pThis;
    CD_HeroPromotionFrame() : FormBase("cd_heropromotion.xml", Frame_Centred) {}
    void Show(u16 hero);
    void RespUpgradeHeroStar();

  private:
    using FormBase::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _doClose() override;
    void _promote();

    int m_hero = 0;
};
