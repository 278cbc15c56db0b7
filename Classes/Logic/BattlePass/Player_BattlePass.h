#pragma once
#include "Classes/Logic/Tools/Single.h"

struct BPShopItemInfo;
struct BattlePassTask;
struct ExtBattleTask;
struct T_BPLvInfo;
struct T_BPTask;
union MSG_RESP_BATTLE_PASS_BUY_SVIP;
union MSG_RESP_BATTLE_PASS_BUY_VIP;
union MSG_RESP_BATTLE_PASS_CRYSTALDIAMOND_BUY;
union MSG_RESP_BATTLE_PASS_LEVEL_BUY;
union MSG_RESP_BATTLE_PASS_STAR_REWARD;
union MSG_RESP_BATTLE_PASS_TASK_REWARD;
union MSG_RESP_BP_SHOP_INFO;
union MSG_RESP_NEW_BATTLE_PASS_INFO;

// The season pass: experience from tasks raises its level, and each level brings rewards on three tracks.
class Player_BattlePass {
  public:
    static inline Single<Player_BattlePass> m_pThis;
    const MSG_RESP_NEW_BATTLE_PASS_INFO& GetBPInfo();
    int GetBPState();           // 3: the season is over
    u32 GetBPSeconds();         // seconds until the season is over
    bool HasBattlePass();       // the gold track
    bool HasSuperBattlePass();  // the diamond track
    void SetBPIntegral(int exp);
    int GetBPIntegral();

    // ---- levels
    struct Progress {
        int level = 0;
        int exp = 0, span = 0;  // exp of span: the way to the next level
    };
    const Progress& GetBPProgress();
    void SetBPNowLv();
    int GetUpLvExp(int level);  // the experience that a level still needs
    const T_BPLvInfo* GetBPLvInfo(int level);
    const std::vector<T_BPLvInfo>& GetVecDBLvInfo();  // the levels of this season's pass

    // ---- tasks: groups 0 to 5; groups 1 to 4 are the stages
    const std::vector<BattlePassTask>* GetBPExtTaskByIndex(int group);  // null: the group has no tasks
    const T_BPTask* GetBPTaskById(int group, int id);
    int GetBPTaskCompleteNotGet();
    bool IsBPTasRedByType(int group);
    void UpdateBPTask(int group, const ExtBattleTask& task);
    void SortBPTask();
    void EndGuide();  // from then on the day's tasks are listed

    // ---- the pass's shop
    bool IsBPShopOpen();
    std::vector<BPShopItemInfo>& GetBPShopGoods();
    void AddShopPurchase(u16 goods, int units);

    void Server_RespBatttlePassDB(MSG_RESP_NEW_BATTLE_PASS_INFO* message);
    void Server_RespBPLevelBuy(MSG_RESP_BATTLE_PASS_LEVEL_BUY* message);
    void Server_RespBPStarReward(MSG_RESP_BATTLE_PASS_STAR_REWARD* message);
    void Server_RespBPTask(MSG_RESP_BATTLE_PASS_TASK_REWARD* message);
    void Server_RespBPBuyVip(MSG_RESP_BATTLE_PASS_BUY_VIP* message);
    void Server_RespBPBuySVip(MSG_RESP_BATTLE_PASS_BUY_SVIP* message);
    void Server_RespBPCrystalDiamondBuy(MSG_RESP_BATTLE_PASS_CRYSTALDIAMOND_BUY* message);
    void Server_RespBPShop(MSG_RESP_BP_SHOP_INFO* message);
    void Update(float seconds);
    void Clear();
};
