/*
 * Declares a singleton frame whose own calls just report their names, while the using line keeps
 * BaseFrame's Show overloads reachable.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

class Hero;

// The heroes' soul arms.
class HeroSoulArmsFrame : public BaseFrame {
  public:
    static inline Single<HeroSoulArmsFrame> m_pThis;
    using BaseFrame::Show;
    void Show(Hero*, int, bool) { UnbuiltScreen("HeroSoulArmsFrame::Show"); }
    void ShowResOnly(bool) { Unbuilt("HeroSoulArmsFrame::ShowResOnly"); }
};
