/*
 * Declares the ranking screen, which hands its list to a RankingBoard, adds the filling of a row
 * and closes without animation.
 */
#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

// The great forge's ranking, by what players have earned.
class ForgeRankFrame : public FormBase2 {
  public:
    static inline Single<ForgeRankFrame> m_pThis;
    ForgeRankFrame() : FormBase2("ForgeRankFrame.xml", Frame_Centred) { m_closesAnimated = false; }

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(D_Canvas& row, const Ranked& place);
    RankingBoard m_board;
};
