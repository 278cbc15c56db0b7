/*
 * Hides FormBase's own Show, so that users of this class must name a hero, whose id m_hero keeps;
 * it is 0 before the first Show.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"

class Hero;

// The story of a hero of the alliance's Domain.
class CD_HeroBiographyFrame : public FormBase {
  public:
    static inline Single<CD_HeroBiographyFrame> m_pThis;
    CD_HeroBiographyFrame() : FormBase("cd_herobiography.xml", Frame_Centred) {}
    void Show(Hero* hero);

  private:
    using FormBase::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _doClose() override;
    void _step(int by);

    int m_hero = 0;
};
