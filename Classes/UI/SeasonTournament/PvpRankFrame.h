/*
 * A form that leaves its list to a RankingBoard and adds only the texts, the player's own line and
 * a row's extra columns.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/RankingBoard.h"

// The ranking of the season tournament's preliminaries.
class PvpRankFrame : public FormBase {
  public:
    static inline Single<PvpRankFrame> m_pThis;
    PvpRankFrame() : FormBase("PvpRank.xml", Frame_Centred) { m_closesAnimated = false; }

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fill(D_Canvas& row, const Ranked& place);
    RankingBoard m_board;
};
