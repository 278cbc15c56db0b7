#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Prayers to the dice.
class PandoraPrayFrame : public BaseFrame {
  public:
    static inline Single<PandoraPrayFrame> m_pThis;
    void Show() override { UnbuiltScreen("PandoraPrayFrame::Show"); }
};
