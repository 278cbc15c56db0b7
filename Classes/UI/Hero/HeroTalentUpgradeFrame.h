#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

class Hero;
union MSG_RESP_HERO_TALENT_LEVEL_UP;

// Raises a talent.
class HeroTalentUpgradeFrame : public BaseFrame {
  public:
    static inline Single<HeroTalentUpgradeFrame> m_pThis;
    using BaseFrame::Show;
    void Show(Hero*, bool) { UnbuiltScreen("HeroTalentUpgradeFrame::Show"); }
    void RespUpgradeTalent(MSG_RESP_HERO_TALENT_LEVEL_UP*) { Unbuilt("HeroTalentUpgradeFrame::RespUpgradeTalent"); }
};
