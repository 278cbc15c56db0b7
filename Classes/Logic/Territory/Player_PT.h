#pragma once
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/PTerritoryHandler.h"

// The territorial dispute: up to five players share a map, and each holds its cells with twenty heroes.
class Player_PT {
  public:
    const MSG_RESP_PTERRITORY_SEASON_INFO& GetInfo() const;  // its times are the server's
    i64 GetSettlementEnd() const;                            // until then there is nothing new to ask for
    const PTErritoryPlayer* GetPTErritoryPlayer(i64 user) const;  // null: he isn't on the map
    static int GetProgress(int group);  // of tasks
    static bool IsClaimed(int task);
    bool IsPTHero(int hero) const;
    bool IsPTHeroFallen(int hero) const;
    int CountStanding() const;  // of those who have applied
    void AddPTHero(int hero);
    void SetPTDanScore(int score);
    void SetPTHeroGripEndTime(int seconds);

    bool GoToPT();  // false: he can't; it says why
    void ExitPT();
    void PTerritoryAttackPre(int cell);
    void PTerritoryAttack(MSG_REQUEST_PTERRITORY_ATTACK& request);

    void Server_RespPTerritoryInfo(const MSG_RESP_PTERRITORY_SEASON_INFO* message);
    void Server_RespPTerritoryTaskReward(const MSG_RESP_PTERRITORY_TASK_REWARD* message);
    void Server_RespPTerritoryAttackPre(const MSG_RESP_PTERRITORY_ATTACK_PRE* message);
    void Server_RespPTerritoryAttack(const MSG_RESP_PTERRITORY_ATTACK* message);

  private:
    void _store(const MSG_RESP_PTERRITORY_SEASON_INFO& message);
};
