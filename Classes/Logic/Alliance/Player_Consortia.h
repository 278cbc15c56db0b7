#pragma once
#include "Classes/Logic/Player/My.h"

struct ConsortiaSkillInfo;
struct ItemInfo;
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

// The user in his alliance. What he knows of it stands in GetConsortiaMySelf().
class Player_Consortia {
  public:
    bool IsInAlliance();
    bool GoToConsortiaDomain();  // false: he is there, or in none
    void SetConsortiaCheckIn(int state) { SetCheckedIn(state == 1); }
    void SetCheckedIn(bool checkedIn);
    bool IsCheckedIn();  // today
    void AddTodayDonation(int amount);
    int GetTodayDonation();
    void RefreshRecordIn(u32 seconds);  // 0: never
    void _leaveConsortia();
    void _consortiaRecommondUpdate(float seconds);
    void Server_RespConsortiaChatBro(MSG_RESP_CONSORTIACHATBRO* news);

    // ---- its technology; kind 0: the skills of one member, otherwise those of all
    const ConsortiaSkillInfo* GetConsortiaTechSkillInfo(int kind, int skill);  // null: he hasn't got it
    double CalcConsortiaTechSkillEffect(i64 user, int kind, int skill);        // a fraction: 0.1 adds a tenth
    u16 GetConsortiaTechSkillBonu(int skill, size_t table);
    int GetBossRewardBonus(const TypeResInfoBig& reward);  // that a skill adds to it
    void Server_RespConsortiaTechInfo(MSG_RESP_TECHNOLOGY_INFO* message);
    void Server_RespConsortiaGetTaskReward(MSG_RESP_TECHNOLOGY_REWARD* message);
    void Server_RespConsortiaDoTask(MSG_RESP_TECHNOLOGY_TASK* message);
    void Server_RespConsortiaTaskRefresh(MSG_RESP_TECHNOLOGY_REFRESH_TASK* message);
    void Server_RespConsortiaTechSkillUpgrade(MSG_RESP_UPGRADE_TECHNOLOGY_SKILL* message);

    // ---- its shop
    int GetGuildShopItemBuyNum(u16 goods);  // purchases today
    int GetGuildShopLevel();
    void ClearGuildShopDB();
    void Server_RespGuildShopDB(MSG_RESP_GUILD_SHOP_DB* message);
    void Server_RespGuildShopBuy(MSG_RESP_GUILD_SHOP_BUY* message);
    void Server_RespAllianceMallLv(MSG_RESP_GUILD_SHOP_LEVEL* message);
};
