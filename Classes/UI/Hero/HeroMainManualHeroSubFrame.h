#pragma once
#include "Classes/UI/Hero/HeroPage.h"

// A hero of the codex, whom the player may not have: his strength at the highest level, and each level of his skill.
class HeroMainManualHeroSubFrame : public HeroPage {
  public:
    static inline Single<HeroMainManualHeroSubFrame> m_pThis;
    HeroMainManualHeroSubFrame() : HeroPage("HeroMainManualHeroSubFrame.xml") {}
    void Refresh(bool keep) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _refreshPropertyList();
    void _refreshSkillInfo();
    void _refreshExchange();
    void _showPicture();
    void _openPage(bool skill);

    int m_level = 1;  // level of the skill
    bool m_showsSkill = true, m_showsAwake = false;
};
