#pragma once
#include "Classes/DBC/StaticDB_CampDungen.h"
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

// Who has climbed highest in a tower, and how fast.
class CampRankNewFrame : public FormBase2 {
  public:
    static inline Single<CampRankNewFrame> m_pThis;
    CampRankNewFrame() : FormBase2("CampRankNewFrame.xml", Frame_Centred) {}
    void Show() override { Show(CampTower_Plain, true); }
    virtual void Show(E_CampTower tower, bool animated);

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _fillRow(D_Canvas& row, const Ranked& climber);

    E_CampTower m_tower = CampTower_Plain;
    RankingBoard m_board;
};
