#pragma once
#include "Classes/Logic/Player/My.h"

struct ConsortiaSkillInfo;
struct ItemInfo;
struct T_Consortia_Good_Info;
struct TypeResInfoBig;
union MSG_RESP_CONSORTIACHATBRO;
union MSG_RESP_GUILD_SHOP_BUY;
union MSG_RESP_GUILD_SHOP_DB;
union MSG_RESP_GUILD_SHOP_LEVEL;
union MSG_RESP_TECHNOLOGY_INFO;
union MSG_RESP_TECHNOLOGY_REFRESH_TASK;
union MSG_RESP_TECHNOLOGY_REWARD;
union MSG_RESP_TECHNOLOGY_TASK;
union MSG_RESP_UPGRADE_TECHNOLOGY_SKILL;

// The player as a member of an alliance. The alliance's own data stand in GetConsortiaMySelf().
class Player_Consortia {
  public:
    bool IsInAlliance();
    bool GoToConsortiaDomain();  // false: the player is already there, or has no alliance
    void SetConsortiaCheckIn(int state) { SetCheckedIn(state == 1); }
    void SetCheckedIn(bool checkedIn);
    bool IsCheckedIn();  // true if the player has signed in today
    void AddTodayDonation(int amount);
    int GetTodayDonation();
    void RefreshRecordIn(u32 seconds);  // seconds until the record is asked for again; 0: never
    void _leaveConsortia();
    void _consortiaRecommondUpdate(float seconds);
    void Server_RespConsortiaChatBro(MSG_RESP_CONSORTIACHATBRO* news);

    // ---- alliance technology; kind 0: the skills of one member, otherwise those of the whole alliance
    const ConsortiaSkillInfo* GetConsortiaTechSkillInfo(int kind, int skill);  // null: the skill wasn't learned
    double CalcConsortiaTechSkillEffect(i64 user, int kind, int skill);        // a fraction: 0.1 adds a tenth
    u16 GetConsortiaTechSkillBonu(int skill, size_t table);
    int GetBossRewardBonus(const TypeResInfoBig& reward);  // what a skill adds to the reward
    void Server_RespConsortiaTechInfo(MSG_RESP_TECHNOLOGY_INFO* message);
    void Server_RespConsortiaGetTaskReward(MSG_RESP_TECHNOLOGY_REWARD* message);
    void Server_RespConsortiaDoTask(MSG_RESP_TECHNOLOGY_TASK* message);
    void Server_RespConsortiaTaskRefresh(MSG_RESP_TECHNOLOGY_REFRESH_TASK* message);
    void Server_RespConsortiaTechSkillUpgrade(MSG_RESP_UPGRADE_TECHNOLOGY_SKILL* message);

    // ---- the alliance's shop
    int GetGuildShopItemBuyNum(u16 goods);                 // units bought today
    int GetMostToBuy(const T_Consortia_Good_Info& goods);  // at least 1, which the shop then refuses
    int GetGuildShopLevel();
    void ClearGuildShopDB();
    void Server_RespGuildShopDB(MSG_RESP_GUILD_SHOP_DB* message);
    void Server_RespGuildShopBuy(MSG_RESP_GUILD_SHOP_BUY* message);
    void Server_RespAllianceMallLv(MSG_RESP_GUILD_SHOP_LEVEL* message);
};
