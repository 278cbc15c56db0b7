#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

// The ranking of all players by battle power, ten to a page. Players can be attacked from here. It is renewed each day.
class PowerRankFrame : public FormBase2 {
  public:
    static inline Single<PowerRankFrame> m_pThis;
    PowerRankFrame() : FormBase2("PowerRankFrame.xml", Frame_Centred | Frame_Mutex) {}
    void Update(float seconds);
    void onRefreshRankInfo() { m_board.Ask(RankingBoard::OwnPage); }

  private:
    void _initUI() override;
    void _initData() override;
    void _fillRow(D_Canvas& cell, const Ranked& player);
    void _attack(i64 user);

    RankingBoard m_board;
};
