/*
 * Declares a singleton frame whose own calls only report their names, with BaseFrame's Show
 * overloads kept reachable beside them.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

class Hero;

// Draws a talent anew.
class HeroTalentFrame : public BaseFrame {
  public:
    static inline Single<HeroTalentFrame> m_pThis;
    using BaseFrame::Show;
    void Show(Hero*, bool) { UnbuiltScreen("HeroTalentFrame::Show"); }
    void ShowFirstTab() { Unbuilt("HeroTalentFrame::ShowFirstTab"); }
};
