/*
 * An alert without further state that Show fills anew from the given id; the inherited Show is
 * hidden.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// The story of a soul arm.
class HeroSoulArmsInfoAlertFrame : public AlertSimpleFrame {
  public:
    static inline Single<HeroSoulArmsInfoAlertFrame> m_pThis;
    HeroSoulArmsInfoAlertFrame() : AlertSimpleFrame("HeroSoulArmsInfoAlertFrame.xml") {}
    virtual void Show(u16 arms, bool animated);

  private:
    using AlertSimpleFrame::Show;
};
