#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

struct T_MonopolyRank;

// The ranking of The long journey, by rounds of the board.
class MonopolyRankFrame : public FormBase2 {
  public:
    static inline Single<MonopolyRankFrame> m_pThis;
    MonopolyRankFrame() : FormBase2("MonopolyRankFrame.xml", Frame_Centred) {}
    // Shows a rank's rewards in the row's last slots; null: no rewards.
    static void ShowRewards(D_Canvas& row, const T_MonopolyRank* rank);

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(D_Canvas& row, const Ranked& place);
    RankingBoard m_board;
};
