#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

class D_TalentCanvas;
class Hero;

// Describes a skill.
class HeroSkillInfoAlertFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<HeroSkillInfoAlertFrame> m_pThis;
    HeroSkillInfoAlertFrame() : AlertSimpleEmptyFrame("HeroSkillInfoAlertFrame.xml") {}
    void ShowSkill(u16 skill, bool animated);
    void ShowTotemSkill(Hero* hero, int level, bool animated);  // for a hero at a totem; level 0: the hero's own level

    void ShowSoulArmsSkill(u16 arms, bool animated);  // describes the soul arm's present skill
    void ShowSoulArmsSkillById(u16 skill, bool animated, bool raisesCap);

  private:
    using AlertSimpleEmptyFrame::Show;
    void _setText() override;
    D_TalentCanvas& _cell();
    void _fill(int name, int content);
};
