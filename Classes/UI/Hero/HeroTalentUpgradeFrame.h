#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"

union MSG_RESP_HERO_TALENT_LEVEL_UP;

// The next level of a hero's talent.
class HeroTalentUpgradeFrame {
  public:
    static inline Single<HeroTalentUpgradeFrame> m_pThis;
    void RespUpgradeTalent(MSG_RESP_HERO_TALENT_LEVEL_UP*) { Unbuilt("HeroTalentUpgradeFrame::RespUpgradeTalent"); }
};
