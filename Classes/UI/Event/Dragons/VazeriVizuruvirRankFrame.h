/*
 * Declares the ranking screen, a centred form that leaves the list and its pages to a
 * RankingBoard.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/RankingBoard.h"

// The ranking of The hatching.
class VazeriVizuruvirRankFrame : public FormBase {
  public:
    static inline Single<VazeriVizuruvirRankFrame> m_pThis;
    VazeriVizuruvirRankFrame() : FormBase("VazeriVizuruvirRankFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    // The number isn't used: this opens the screen just as Show(true) does.
    virtual void Show(int) { FormBase::Show(true); }

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _fill(D_Canvas& row, const Ranked& place);

    RankingBoard m_board;
};
