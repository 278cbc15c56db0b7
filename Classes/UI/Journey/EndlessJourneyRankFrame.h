#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/RankingBoard.h"

// The best scores of The endless journey: in the player's group, and of the whole season.
class EndlessJourneyRankFrame : public FormBase {
  public:
    static inline Single<EndlessJourneyRankFrame> m_pThis;
    EndlessJourneyRankFrame() : FormBase("EndlessJourneyRankFrame.xml", Frame_Centred) {}

  private:
    enum E_List { List_None = -1, List_Group, List_Season };
    void _initUI() override;
    void _initData() override;
    void _open(int list);
    void _showTime();
    void _fillGroup(D_Canvas& row, const Ranked& place);
    void _fillSeason(D_Canvas& row, const Ranked& place);

    RankingBoard m_group, m_season;
    int m_list = List_None;
    int m_page = 0;  // page of the season's list
    bool m_isOver = false;
};
