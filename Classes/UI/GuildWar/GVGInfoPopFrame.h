#pragma once
#include "Classes/DBC/StaticDB_GVG.h"
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

enum E_GVGInfoPopFrameType : int {
    GVGInfo_Rewards,   // rewards for all places of a ranking
    GVGInfo_Points,    // how points are earned
    GVGInfo_Help,      // a help text
    GVGInfo_Claim,     // a reward to claim, for the player's place
    GVGInfo_Enrolled,  // members of the alliance who take part
};
enum E_GVGInfoPopKindType : int {
    GVGRanking_None,
    GVGRanking_Players,
    GVGRanking_Union,
    GVGRanking_Imperial,
    GVGRanking_Camps
};

// Explains the rankings of a war: their rewards, and how points are earned.
class GVGInfoPopFrame : public BaseFrame {
  public:
    static inline Single<GVGInfoPopFrame> m_pThis;
    GVGInfoPopFrame() : BaseFrame("gvg_InfoPopNew.xml", Frame_Centred) {}
    using BaseFrame::Show;
    void Show(E_GVGInfoPopFrameType type, E_GVGInfoPopKindType kind, E_GVGWorld world);
    void Refresh();

  private:
    struct Bracket {
        int first = 0, last = 0;
        std::vector<TypeResInfoBig> rewards;
        bool operator==(const Bracket& other) const { return first == other.first; }
    };
    void _initUI() override;
    void _initData() override;
    void _claim();
    int _limit() const;  // number of places with a reward
    void _showRewards();
    void _fillBracket(D_Canvas& cell, const Bracket& bracket, int index);
    void _showPoints();
    void _fillPoints(D_Canvas& cell, const T_GVG_Integral& row, int index);
    void _showMembers();

    E_GVGInfoPopFrameType m_type = GVGInfo_Rewards;
    E_GVGInfoPopKindType m_kind = GVGRanking_Players;
    E_GVGWorld m_world = GVG_Alliances;
    D_ListBox_Binder<Bracket> m_brackets;
    D_ListBox_Binder<const T_GVG_Integral*> m_points;
};
