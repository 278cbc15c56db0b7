#pragma once
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/PTerritoryHandler.h"

// Territorial dispute: up to five players share an island, and each holds its lands with twenty heroes.
class Player_PT {
  public:
    const MSG_RESP_PTERRITORY_SEASON_INFO& GetInfo() const;       // times in it are the server's
    i64 GetSettlementEnd() const;                                 // the server has nothing new to tell before that
    const PTErritoryPlayer* GetPTErritoryPlayer(i64 user) const;  // null: the user isn't on the map
    static int GetProgress(int group);                            // progress in a group of tasks
    static bool IsClaimed(int task);
    bool IsPTHero(int hero) const;
    bool IsPTHeroFallen(int hero) const;
    int CountStanding() const;  // number of applicants
    void AddPTHero(int hero);
    void SetPTDanScore(int score);
    void SetPTHeroGripEndTime(int seconds);

    bool GoToPT();  // false: the player was told why it can't be entered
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
