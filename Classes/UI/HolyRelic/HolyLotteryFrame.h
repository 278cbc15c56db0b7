/*
 * Overrides Show so that opening the relic lottery does nothing but call UnbuiltScreen with its
 * name.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Draws holy relics.
class HolyLotteryFrame : public BaseFrame {
  public:
    static inline Single<HolyLotteryFrame> m_pThis;
    void Show() override { UnbuiltScreen("HolyLotteryFrame::Show"); }
};
