#pragma once
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/Best3Handler.h"

// Best of three: duels of three teams each. A season lasts until its time is over; what is known of it is void then.
class Player_Best3 {
  public:
    bool GoToBest3Racing();                                              // false: he isn't strong enough yet
    void AttackBest3Player(i64 opponent, const int* places, int count);  // places: in which round each team fights
    bool ReqBest3Refresh();                                              // false: no more of them today

    // ---- what the server has told
    const MSG_RESP_BEST3_INFO& GetBest3Info() const;
    void AskForPlace();                // after duels: the hub opens anew with it
    float GetBest3RemainTime() const;  // seconds
    void RefreshTiem(float seconds);
    void ClearBest3Info();

    // ---- his teams
    const Best3Teams& GetBest3Lineup() const;
    bool SetBest3Lineup(const Best3Teams* teams, bool saves);  // false: some heroes had to go
    void MakeBest3LineupValid();
    int GetBest3EmptyLineup() const;  // how many are empty; -1: they aren't known yet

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
