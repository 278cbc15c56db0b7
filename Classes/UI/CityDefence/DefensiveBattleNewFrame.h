#pragma once
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Common/BaseFrame2.h"
#include "uitoolkit/D_ListBox_Binder.h"

union MSG_RESP_INSTANCE_RANK;

// City Defence: levels of five battles each. The player can fight a level that he has held again.
class DefensiveBattleNewFrame : public BaseFrame2 {
  public:
    static inline Single<DefensiveBattleNewFrame> m_pThis;
    DefensiveBattleNewFrame() : BaseFrame2("DefensiveBattleNewFrame.xml") {}
    void Show() override;
    void ShowFrame() override;
    bool IsAsking() const { return m_asks; }  // for a battle, or for the rewards of a level without one
    void SetFlag() { m_asks = true; }
    void ClearFlag() { m_asks = false; }
    void DoRequestInstanceStart();
    void RefreshTimes();
    void RefreshTops(const MSG_RESP_INSTANCE_RANK* page);  // null: no ranking yet

  private:
    void _initUI() override;
    void _initData() override;
    void _fillLevel(D_Canvas& cell, u16 level, int index);
    void _showLevels();
    void _select(int battle);
    void _refreshTitle();
    void _refreshRewards();
    void _refreshButtons();
    void _refreshTimes();
    void _refreshFund();
    void _updateSecond();
    bool _mayFight() const;
    void _fight();
    void _sweep();
    void _addAttempt();

    D_ListBox_Binder<u16> m_levels;
    int m_selected = 0, m_reached = 0;  // the first battle of the selected level, and of the highest open one
    PendingAnswer m_asks;
};
