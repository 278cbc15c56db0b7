/*
 * Declares the frame as a thin shell around one RankingBoard: the frame names the controls and
 * writes the rows, and the board holds the list.
 */
#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

// The ranking of a war's alliances by their points.
class GVGConsortiaIntegralFrame : public FormBase2 {
  public:
    static inline Single<GVGConsortiaIntegralFrame> m_pThis;
    GVGConsortiaIntegralFrame() : FormBase2("GVGConsortiaIntegralFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(D_Canvas& cell, const Ranked& alliance);

    RankingBoard m_board;
};
