#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

// The ranking of the player's group by duels won.
class MonopolyGroupRankFrame : public FormBase2 {
  public:
    static inline Single<MonopolyGroupRankFrame> m_pThis;
    MonopolyGroupRankFrame() : FormBase2("MonopolyGroupRankFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(i64 end);  // end of the duels

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fill(D_Canvas& row, const Ranked& place);
    void Update(float);
    RankingBoard m_board;
    i64 m_end = 0;
};
