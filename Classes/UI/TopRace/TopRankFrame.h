#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/RankingBoard.h"

// The race's ranking, with what each place is paid.
class TopRankFrame : public FormBase {
  public:
    static inline Single<TopRankFrame> m_pThis;
    TopRankFrame() : FormBase("TopRankFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show() override { Show(true); }

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(D_Canvas& row, const Ranked& player);

    RankingBoard m_board;
};
