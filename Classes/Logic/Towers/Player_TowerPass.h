#pragma once
#include "Classes/DBC/StaticDB_EndlessBP.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/TowerPassHandler.h"

union MSG_RESP_UPDATEBATTLETASK;

// The pass of the Towers: points from tasks raise its level, and each level brings rewards on two tracks.
class Player_TowerPass {
  public:
    const MSG_RESP_GCS_BP_INFO& GetInfo();
    i64 GetEnd();                // the season's end, in server time
    void AskForNextSeason();     // when the present season is over
    int GetPrice();              // price of the second track, in diamonds
    int GetCreditTo(int level);  // starlight that buys all levels up to this one
    const std::vector<T_EndlessBp>& GetLevels();
    const Player_BattlePass::Progress& GetProgress();

    // ---- rewards that can be claimed
    int GetGCSDailyTaskRedNum();
    int GetGCSDailySeasoRedNum();
    int GetGCSLoopReward();  // number of levels

    void SetGCSBPIntegral(int points);
    void SetHasPass();
    void UpdatGCSBPTaskInfo(const MSG_RESP_UPDATEBATTLETASK* m);
    void TakeTask(int task);
    void TakeLevels(const MSG_RESP_BATTLE_PASS_STAR_REWARD& m);
    void BuyLevels(const MSG_RESP_BATTLE_PASS_LEVEL_BUY& m);
    void Server_RespGCSBPInfo(const MSG_RESP_GCS_BP_INFO* m);

  private:
    void SetGCSBPLv();
};
