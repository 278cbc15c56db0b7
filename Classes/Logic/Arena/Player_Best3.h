#pragma once
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/Best3Handler.h"

// Best of Three: duels of three teams each. When a season is over, all that is known of it is void.
class Player_Best3 {
  public:
    bool GoToBest3Racing();                                              // false: the player isn't strong enough yet
    void AttackBest3Player(i64 opponent, const int* places, int count);  // places: the round in which each team fights
    bool ReqBest3Refresh();                                              // false: no refreshes are left today

    // ---- what the server has told
    const MSG_RESP_BEST3_INFO& GetBest3Info() const;
    void AskForPlace();                // after duels: the hub opens with the new place
    float GetBest3RemainTime() const;  // seconds
    void RefreshTiem(float seconds);
    void ClearBest3Info();

    // ---- the player's teams
    const Best3Teams& GetBest3Lineup() const;
    bool SetBest3Lineup(const Best3Teams* teams, bool saves);  // false: some heroes were taken out
    void MakeBest3LineupValid();
    int GetBest3EmptyLineup() const;  // number of empty teams; -1: the teams aren't known yet

    void Server_RespBest3RemainTime(const MSG_RESP_BEST3_REMAIN_TIME* message);
    void Server_RespBest3Info(const MSG_RESP_BEST3_INFO* message);
    void Server_RespBest3GetLineup(const MSG_RESP_BEST3_GET_LINEUP* message);
    void Server_RespBest3SetLineup(const MSG_RESP_BEST3_SET_LINEUP* message);
    void Server_RespBest3OpponentLineup(const MSG_RESP_BEST3_OPPONENT_LINEUP* message);
    void Server_RespBest3Refresh(const MSG_RESP_BEST3_REFRESH* message);
    void Server_RespBest3Ranking(const MSG_RESP_BEST3_RANKING* message);
    void Server_RespBest3BattleRound(const MSG_RESP_BEST3_BATTLE_ROUND* message);
    void Server_RespBest3BattleResult(const MSG_RESP_BEST3_BATTLE_RESULT* message);
    void Server_RespBest3WinRefresh(const MSG_RESP_BEST3_WIN_REFRESH* message);
    void Server_RespBest3Reward(const MSG_RESP_BEST3_REWARD* message);
    void Server_RespBest3Battle(const MSG_RESP_BEST3_BATTLE_WITH_LINEUP* message);
    void Server_RespBestSynNumber(const MSG_RESP_BEST3_SYN_NUMBER* message);
};
