#pragma once
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/EndlessTowerHandler.h"

union MSG_RESP_PASSECTYPE;

// The player's progress in the Towers of the pass.
struct T_TDInfo {
    int strengthSeconds = 0;  // seconds until the next point of strength
    int heroExp = 0;          // experience that heroes can take
    int level = 0;            // the level that the player has reached
    int idleSeconds = 0;      // seconds for which heroes have been on patrol
    int strength = 0;
    int purchasesLeft = 0, fastRewardsLeft = 0;
    i64 privilegeEnd = 0;
    u8 freeBoxes = 0, gifts = 0;  // left today
    u8 daily = 0;                 // bit 0: today's reward of the challenges was claimed
    // The newest instance of each kind, and the last instance that was won.
    std::array<u32, 4> branches{}, lastBranches{};
    int privilegePrice = 0;
    u32 GetBranchEctypeID(int type) const { return _first(branches, type); }  // 0: none
    u32 GetLastBranchEctypeID(int type) const { return _first(lastBranches, type); }
    static int GetMaxStrength(bool hasPrivilege);

  private:
    static u32 _first(const std::array<u32, 4>& instances, int type);
};

// Towers of the pass, the newer tower defence: the player's progress and heroes there.
class Player_TowerDefence {
  public:
    T_TDInfo& GetTDInfo();
    int GetTDInstance() { return GetTDInfo().level; }
    bool IsTDPrivilegeBuyed();
    int GetTDChallengeStar(int instance);                 // 0: the instance wasn't won
    const MSG_GCS_HERO_DATA* GetTDHeroInfo(int hero);     // null: the player doesn't have the hero
    std::vector<MSG_GCS_HERO_DATA> PrepareTDHeroList();   // ordered by id
    const std::vector<TypeResInfoBig>& GetFastRewards();  // rewards of the next fast patrol
    int GetEndlessTalentLv(int talent);                   // a talent of the endless journey
    void SetEndlessTalentLv(int talent, int level);

    void Server_RespTDNewInfo(const MSG_RESP_GCS_DATA* m);
    void Server_RespTDHeroInfo(const MSG_RESP_GCS_HERO_DATA* m);
    void Server_RespBuyStrength(const MSG_RESP_GCS_BUY_STRENGTH* m);
    void Server_RespTDHeroUpgrade(const MSG_RESP_GCS_HERO_UPGRADE* m);
    void Server_RespTDHeroRefresh(const MSG_RESP_SYS_GCS_DATA* m);
    void Server_RespTDHeroFormationAndBattle(const MSG_RESP_GCS_BATTLE_DATA* m);
    void Server_RespTDAFKReward(const MSG_RESP_GCS_AFK_REWARD* m);
    void Server_RespTDDailyReward(const MSG_RESP_GCS_SIGN* m);
    void Server_RespTDBattleReport(const MSG_RESP_GCS_BATTLE_REPORT* m);
    void Server_RespPassTowerDefense(MSG_RESP_PASSECTYPE* m);

    // ---- what pays for runes and talents of the endless journey
    void SetTDValueA(int amount);
    int GetTDValueA();
    void SetTDValueB(int amount);
    int GetTDValueB();
};
