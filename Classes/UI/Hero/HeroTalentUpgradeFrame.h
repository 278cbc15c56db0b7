/*
 * Declares a singleton frame whose own Show only reports its name, beside the overloads inherited
 * from BaseFrame.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

class Hero;

// Raises a talent.
class HeroTalentUpgradeFrame : public BaseFrame {
  public:
    static inline Single<HeroTalentUpgradeFrame> m_pThis;
    using BaseFrame::Show;
    void Show(Hero*, bool) { UnbuiltScreen("HeroTalentUpgradeFrame::Show"); }
};
