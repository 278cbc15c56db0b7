#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

struct T_MonopolyRank;

// Who has gone around the board most often.
class MonopolyRankFrame : public FormBase2 {
  public:
    static inline Single<MonopolyRankFrame> m_pThis;
    MonopolyRankFrame() : FormBase2("MonopolyRankFrame.xml", Frame_Centred) {}
    // What a place is worth, in its last slots; null: nothing.
    static void ShowRewards(D_Canvas& row, const T_MonopolyRank* rank);

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(D_Canvas& row, const Ranked& place);
    RankingBoard m_board;
};
