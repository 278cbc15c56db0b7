#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "engine/Log.h"

class Hero;

enum E_HeroUpgrade : int { Upgrade_Level = 0, Upgrade_Awake = 1, Upgrade_Skill = 2 };

// Raises a hero's level.
class HeroUpgradeFrame : public FormBase2 {
  public:
    static inline Single<HeroUpgradeFrame> m_pThis;
    using FormBase2::Show;
    void Show(Hero*, E_HeroUpgrade, bool) { Unbuilt("HeroUpgradeFrame::Show"); }
    bool IsAutoUpgradeEnabled() const { return Unbuilt("HeroUpgradeFrame::IsAutoUpgradeEnabled"); }
};
