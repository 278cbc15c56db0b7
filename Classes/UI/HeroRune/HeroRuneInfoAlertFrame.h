#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// The effects of one or two runes, a tab each.
class HeroRuneInfoAlertFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<HeroRuneInfoAlertFrame> m_pThis;
    HeroRuneInfoAlertFrame() : AlertSimpleEmptyFrame("HeroRuneInfoAlertFrame.xml") {}
    virtual void Show(int first, int second, bool animated);  // first, second: below 0: none

  private:
    using AlertSimpleEmptyFrame::Show;
    void _initUI() override;
    void _setText() override;
};
