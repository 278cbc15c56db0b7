#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

class Hero;

// Tells what a skill does.
class HeroSkillInfoAlertFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<HeroSkillInfoAlertFrame> m_pThis;
    HeroSkillInfoAlertFrame() : AlertSimpleEmptyFrame("HeroSkillInfoAlertFrame.xml") {}
    void ShowSkill(u16 skill, bool animated);
    void ShowTotemSkill(Hero* hero, int level, bool animated);  // at a totem; level 0: as he has it

  private:
    using AlertSimpleEmptyFrame::Show;
    void _setText() override;
    void _fill(u16 skill, int name, int content);
};
