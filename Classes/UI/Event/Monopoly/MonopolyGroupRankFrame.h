#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

// Who wins most duels in the user's group.
class MonopolyGroupRankFrame : public FormBase2 {
  public:
    static inline Single<MonopolyGroupRankFrame> m_pThis;
    MonopolyGroupRankFrame() : FormBase2("MonopolyGroupRankFrame.xml", Frame_Centred) {}
    using FormBase2::Show;
    void Show(i64 end);  // of the duels

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(D_Canvas& row, const Ranked& place);
    void Update(float);
    RankingBoard m_board;
    i64 m_end = 0;
};
