#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

class D_TalentCanvas;
class Hero;

// Tells what a skill does.
class HeroSkillInfoAlertFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<HeroSkillInfoAlertFrame> m_pThis;
    HeroSkillInfoAlertFrame() : AlertSimpleEmptyFrame("HeroSkillInfoAlertFrame.xml") {}
    void ShowSkill(u16 skill, bool animated);
    void ShowTotemSkill(Hero* hero, int level, bool animated);  // at a totem; level 0: as he has it

    void ShowSoulArmsSkill(u16 arms, bool animated);  // the one at work
    void ShowSoulArmsSkillById(u16 skill, bool animated, bool raisesCap);

  private:
    using AlertSimpleEmptyFrame::Show;
    void _setText() override;
    D_TalentCanvas& _cell();
    void _fill(int name, int content);
};
