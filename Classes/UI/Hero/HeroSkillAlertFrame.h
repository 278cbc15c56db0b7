#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// A hero's skill, level by level.
class HeroSkillAlertFrame : public AlertSimpleFrame {
  public:
    static inline Single<HeroSkillAlertFrame> m_pThis;
    HeroSkillAlertFrame() : AlertSimpleFrame("HeroSkillAlertFrame.xml") {}
    void Show(u16 skill, int level, int highest, bool animated);  // skill: id of the skill's family

  private:
    using AlertSimpleFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _turn(int step);

    u16 m_skill = 1;
    int m_level = 1, m_highest = 15;
};
