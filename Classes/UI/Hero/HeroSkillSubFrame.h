#pragma once
#include "Classes/UI/Hero/HeroPage.h"

// The hero's skill, and the exp up to its next level.
class HeroSkillSubFrame : public HeroPage {
  public:
    static inline Single<HeroSkillSubFrame> m_pThis;
    HeroSkillSubFrame() : HeroPage("HeroSkillSubFrame.xml") {}
    void Refresh(bool keep) override;

  private:
    void _initUI() override;
    void _reset();
};
