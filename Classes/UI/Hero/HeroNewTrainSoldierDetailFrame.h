/*
 * Declares a centred window that shows one kind of soldier at a time and is reached through the
 * single m_pThis. The inherited Show is pulled into the private part, so callers from outside must
 * use the overload that names the soldier.
 */
#pragma once
#include "Classes/UI/Common/FormBase2.h"

struct T_SoldierInfo;

// A kind of soldier: its strengths, and the gains and costs of its next level.
class HeroNewTrainSoldierDetailFrame : public FormBase2 {
  public:
    static inline Single<HeroNewTrainSoldierDetailFrame> m_pThis;
    HeroNewTrainSoldierDetailFrame() : FormBase2("HeroNewTrainSoldierDetailFrame.xml", Frame_Centred) {}
    void Show(int soldier, bool viewOnly, bool animated);

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _fillStrength(const T_SoldierInfo& soldier);
    void _fillButtons(const T_SoldierInfo& soldier);
    void _fillInfos(const T_SoldierInfo& soldier);
    void _updateSecond(float);
    void _turn(int step);
    void _onClickButtonUpgrade();
    void _tellWhileHeld(D_Control* control);
    void _showTip(D_Control* control);
    void _hideTip(D_Control*);
    void _placeTip(const D_Control& control);

    // Holds a valid kind from the start, before the first Show.
    int m_soldier = 1;
    bool m_viewOnly = false;
};
