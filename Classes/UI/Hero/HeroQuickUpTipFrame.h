#pragma once
#include "Classes/Logic/Hero/HeroQuickPlan.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"

// Asks whether to use items that are worth more than is needed.
class HeroQuickUpTipFrame : public AlertSimpleFrame {
  public:
    static inline Single<HeroQuickUpTipFrame> m_pThis;
    HeroQuickUpTipFrame() : AlertSimpleFrame("HeroQuickUpTipFrame.xml") {}
    void Show(const std::vector<ResItemEx>& surplus, Answer answer);

  private:
    using AlertSimpleFrame::Show;
};
