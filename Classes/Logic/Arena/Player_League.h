#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/LeagueHandler.h"

// The League: a ladder of ten towers, each a harder city, that the player climbs anew every day. Only heroes fight
// there, and a hero who falls rests until the next day. Three boxes open on the way up.
class Player_League {
  public:
    static inline Single<Player_League> m_pThis;

    void Clear();             // when another account logs in
    void RefreshDailyData();  // when a new day begins

    // ---- today
    int GetLeagueNum() const { return m_today.leagueNum; }  // towers that the player has won
    void SetLeagueNum(int towers);
    bool HasSwept() const { return m_today.swept; }
    int GetBoxesTaken() const { return m_today.boxesTaken; }
    int GetRefreshNum() const { return m_today.refreshes; }  // how often the player can still change the opponent
    void SetRefreshNum(int refreshes) { m_today.refreshes = refreshes; }
    bool HasFallen(int hero) const;
    void TakeRole(const MSG_DBSERVER_ROLEINFO& role);

    // ---- the boxes, and the reward in Reputation
    const std::vector<i32>& GetRewardBox() const;  // for each box the number of won towers that opens it
    int GetMaxRewardBoxNum() const { return int(GetRewardBox().size()); }
    int GetAutoAtk() const;            // the number of towers from which on there is no sweep
    int GetCanRewardBoxIndex() const;  // the highest box that can be claimed, from 1; -1: none
    int GetLeagueRewardIntegral(int tower) const;
    int GetRewardBoxIntegral(int towers) const;

    void Server_RespLeagueReset(const MSG_RESP_LEAGUE_RESET* message);
    void Server_RespLeagueSweep(const MSG_RESP_LEAGUE_SWEEP* message);
    void Server_RespLeagueReward(const MSG_RESP_LEAGUE_REWARD* message);

  private:
    struct Today {
        bool swept = false;
        int boxesTaken = 0, bestLeagueNum = 0, leagueNum = 0, refreshes = 0;
    };
    Today m_today;
};
