#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

union MSG_RESP_INSTANCE_RANK;

// The rankings of City Defence: by the furthest battle, and by time for each battle.
class DefensiveBattleRankFrame : public FormBase2 {
  public:
    static inline Single<DefensiveBattleRankFrame> m_pThis;
    DefensiveBattleRankFrame() : FormBase2("DefensiveBattleRankFrame.xml", Frame_Centred) {}
    void AppendRankItem(const MSG_RESP_INSTANCE_RANK* page);

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _clear();
    void _changeTab(D_Control* tab);
    void _listBattles();
    void _fillAll(D_Canvas& row, const Ranked& entry, int index);
    void _fillFastest(D_Canvas& row, const Ranked& entry, int index);
    void _fillBattle(D_Canvas& cell, int battle);
    bool _chooseBattle(int battle);

    D_ListBox_Binder<Ranked> m_all, m_fastest;
    D_ListBox_Binder<int> m_battles;
    int m_furthest = 0;  // the furthest battle that any player has won: later ones are locked
    int m_battle = 0;
};
