#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

struct T_TDInstace;

// The players who won a challenge of the Towers of the pass first, and who first met all its goals.
class TowerDefenseChallengeRankFrame : public FormBase2 {
  public:
    static inline Single<TowerDefenseChallengeRankFrame> m_pThis;
    TowerDefenseChallengeRankFrame() : FormBase2("TowerDefenseChallengeRankFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(int challenge);  // challenge: index in the list; -1: none

  private:
    void _initUI() override;
    void _initData() override;
    void _fillChallenge(D_Canvas& cell, const T_TDInstace* instance);
    bool _clickChallenge(D_Canvas& cell, const T_TDInstace* instance);
    void _fillRow(D_Canvas& row, const Ranked& place);
    void _showOwn(int time);  // time: below 0 if the player hasn't won yet
    void _clickTab(D_Control* tab);
    void _ask();

    D_ListBox_Binder<const T_TDInstace*> m_challenges;
    RankingBoard m_board;
    int m_first = 0;
    int m_tab = 1;
    const T_TDInstace* m_instance = nullptr;
};
