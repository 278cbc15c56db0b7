/*
 * An alert opened for one soul arm by its id; the inherited Show is private here, so that callers
 * of this class must name an arm.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// The hero to whom a soul arm belongs.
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
