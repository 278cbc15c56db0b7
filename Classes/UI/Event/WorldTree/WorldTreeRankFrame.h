/*
 * Declares a centred window that holds one ranking board for players and one for alliances and is
 * opened for a given theme activity mode.
 */
#pragma once
#include "Classes/DBC/StaticDB_WorldTree.h"
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

// The rankings of players and alliances by their waterings of the world tree.
class WorldTreeRankFrame : public FormBase2 {
  public:
    static inline Single<WorldTreeRankFrame> m_pThis;
    WorldTreeRankFrame() : FormBase2("WorldTreeRank.xml", Frame_Centred) {}
    using FormBase2::Show;
    // This overload would hide the ones of FormBase2, which is why the using line above brings
    // them back.
    void Show(T_ThemeActivityMode mode);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _onClickTab(D_Control* tab);
    void _fill(D_Canvas& row, const Ranked& place);

    T_ThemeActivityMode m_mode = Theme_WorldTree;
    int m_tab = 0;
    RankingBoard m_players, m_alliances;
};
