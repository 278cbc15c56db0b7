#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

// The ranking of members by the alliance's tasks, and how far the alliance got this week.
class ConsortiaNewTaskRankFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaNewTaskRankFrame> m_pThis;
    ConsortiaNewTaskRankFrame() : FormBase2("ConsortiaNewTaskRankFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _refresh(u32 total);
    void _fill(D_Canvas& cell, const Ranked& member);

    RankingBoard m_board;
};
