#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/RankingBoard.h"

// The ranking of the race for the top, with the rewards of each place.
class TopRankFrame : public FormBase {
  public:
    static inline Single<TopRankFrame> m_pThis;
    TopRankFrame() : FormBase("TopRankFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show() override { Show(true); }
    void Show(bool animated) override;

  private:
    void _initUI() override;
    void _fill(D_Canvas& row, const Ranked& player);

    RankingBoard m_board;
};
