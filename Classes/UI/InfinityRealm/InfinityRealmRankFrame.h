/*
 * Declares a ranking window that hands its two ranking ids to the common mini-game window and
 * overrides that window's steps for the second list.
 */
#pragma once
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonRankFrame.h"

// The rankings of the infinity realm, for players and for teams.
class InfinityRealmRankFrame : public MiniGameCommonRankFrame {
  public:
    static inline Single<InfinityRealmRankFrame> m_pThis;
    static constexpr int Players = 50, Teams = 51;
    InfinityRealmRankFrame() : MiniGameCommonRankFrame("InfinityRealmRankFrame.xml", Players, Teams) {}
    void Server_RespTeamRank(const MSG_RESP_IR_RANK_INFO& page);

  private:
    void _initData() override;
    void _fillPlayer(D_Canvas& row, const Ranked& place) override;
    void _bindSecond() override;
    void _openSecond() override;
    void _fillTeam(D_Canvas& row, const MSG_IR_RANKINFO& team, int place);
    static void _fillRow(D_Canvas& row, const MSG_IR_RANKINFO& team, int rank);

    D_ListBox_Binder<MSG_IR_RANKINFO> m_teams;
    // Page of the last accepted answer, counted from 0. It has to be set before the teams are
    // bound, since their ranks depend on it.
    int m_page = 0;
};
