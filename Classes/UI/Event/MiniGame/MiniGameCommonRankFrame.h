#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "Classes/UI/Common/RankingBoard.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonRankRewardFrame.h"

// The base of the mini-games' rankings: a ranking of players and, for some games, another of alliances or groups. A
// free rank says what it takes to reach it.
class MiniGameCommonRankFrame : public FormBase2 {
  public:
    using FormBase2::Show;
    void Show(E_ACTIVITY_TYPEID activity, bool animated);

  protected:
    // The server's numbers of the two rankings, unless the layout has others; 0: no ranking of alliances.
    MiniGameCommonRankFrame(std::string layout, int players, int alliances = 0)
        : FormBase2(std::move(layout), Frame_Centred), m_rankings{players, alliances} {}
    void _initUI() override;
    void _beginData() override;
    virtual void _fillPlayer(D_Canvas& row, const Ranked& place);
    virtual void _fillAlliance(D_Canvas& row, const Ranked& place);
    virtual void _bindSecond();  // the ranking of alliances or groups: its controls, and its first page
    virtual void _openSecond();
    void _openPlayers(int ranking);  // from now on the ranking of players
    int _secondRanking() const { return m_rankings[1]; }
    const T_MiniGame_CommonFunctionsData* _bandOf(int rank) const;  // null: that rank has no reward

    E_ACTIVITY_TYPEID m_activity{};

  private:
    void _useTemplate(int list);
    void _open(E_RankKind kind);

    std::array<int, 2> m_rankings;
    RankingBoard m_players, m_alliances;
    E_RankKind m_kind = Rank_Players;
};
