/*
 * Declares the window for the rankings and the overloads of Show that pick one. The shorter
 * overloads end in the virtual Show(ranking, animated), so what must happen at each opening
 * belongs there.
 */
#pragma once
#include "Classes/DBC/StaticDB_CampDungen.h"
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"

// The values index the table in _initData, so a new ranking needs an entry there too.
enum E_CampRanking : int { CampRank_Plain, CampRank_Boss, CampRank_Forbidden };

// The rankings of The Stairs, by floor and time, and of the fight against the camps' boss.
class CampRankNewFrame : public FormBase2 {
  public:
    static inline Single<CampRankNewFrame> m_pThis;
    CampRankNewFrame() : FormBase2("CampRankNewFrame.xml", Frame_Centred) {}
    void Show() override { Show(CampRank_Plain, true); }
    virtual void Show(E_CampRanking ranking, bool animated);
    // A tower other than CampTower_Plain leads to the forbidden ranking.
    void Show(E_CampTower tower, bool animated) {
        Show(tower == CampTower_Plain ? CampRank_Plain : CampRank_Forbidden, animated);
    }

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    bool _isDecided() const;
    void _showTime(const MSG_RESP_RANKINFO& page);
    void _fillClimber(D_Canvas& row, const Ranked& climber);
    void _fillFighter(D_Canvas& row, const Ranked& fighter);

    E_CampRanking m_ranking = CampRank_Plain;
    RankingBoard m_board;
};
