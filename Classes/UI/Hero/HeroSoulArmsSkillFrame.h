/*
 * Declares a singleton frame whose own calls only report their names; BaseFrame's Show overloads
 * stay reachable through the using line.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The skills of a soul arm.
class HeroSoulArmsSkillFrame : public BaseFrame {
  public:
    static inline Single<HeroSoulArmsSkillFrame> m_pThis;
    using BaseFrame::Show;
    void Show(u16, bool) { UnbuiltScreen("HeroSoulArmsSkillFrame::Show"); }
    void ShowFirstTab() { Unbuilt("HeroSoulArmsSkillFrame::ShowFirstTab"); }
};
