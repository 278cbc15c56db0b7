#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// Whose a soul arm is.
class HeroSoulArmsHeroAlertFrame : public AlertSimpleFrame {
  public:
    static inline Single<HeroSoulArmsHeroAlertFrame> m_pThis;
    HeroSoulArmsHeroAlertFrame() : AlertSimpleFrame("HeroSoulArmsHeroAlertFrame.xml") {}
    virtual void Show(u16 arms, bool animated);

  private:
    using AlertSimpleFrame::Show;
    void _initData() override;

    u16 m_arms = 0;
};
