/*
 * Declares a pop-up that displays a suit passed to Show and steps through its levels.
 */
#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

struct T_PandoraSuit;

// The bonuses of a suit of dice, step by step.
class PandoraSuitAlertFrame : public AlertSimpleFrame {
  public:
    static inline Single<PandoraSuitAlertFrame> m_pThis;
    PandoraSuitAlertFrame() : AlertSimpleFrame("HeroSkillAlertFrame.xml") {}
    // The base's own Show is private here, so callers have to name a suit.
    void Show(const T_PandoraSuit* suit, bool animated);

  private:
    using AlertSimpleFrame::Show;
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _turn(int step);

    // Not owned; while it is null, nothing is filled in or turned.
    const T_PandoraSuit* m_suit = nullptr;
};
