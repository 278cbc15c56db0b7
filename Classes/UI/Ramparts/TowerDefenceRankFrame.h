#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/RankingBoard.h"

// The players who defended each stage of the Ramparts, and their times.
class TowerDefenceRankFrame : public FormBase {
  public:
    static inline Single<TowerDefenceRankFrame> m_pThis;
    TowerDefenceRankFrame() : FormBase("TowerDefenceRank.xml", Frame_Centred | Frame_Mutex) {
        m_closesAnimated = false;
    }
    using FormBase::Show;
    void Show(int difficulty);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _open(int difficulty);
    void _fill(D_Canvas& row, const Ranked& player);

    int m_difficulty = 0;
    std::array<int, 3> m_pages{};  // where each difficulty was left
    RankingBoard m_board;
};
