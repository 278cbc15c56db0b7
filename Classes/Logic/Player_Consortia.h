#pragma once
#include "engine/Std.h"

struct ItemInfo;
union MSG_RESP_CONSORTIACHATBRO;
union MSG_RESP_GUILD_SHOP_BUY;
union MSG_RESP_GUILD_SHOP_DB;
union MSG_RESP_GUILD_SHOP_LEVEL;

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
    void Server_RespConsortiaChatBro(MSG_RESP_CONSORTIACHATBRO* news);

    // ---- its shop
    int GetGuildShopItemBuyNum(u16 goods);  // purchases today
    int GetGuildShopLevel();
    void ClearGuildShopDB();
    void Server_RespGuildShopDB(MSG_RESP_GUILD_SHOP_DB* message);
    void Server_RespGuildShopBuy(MSG_RESP_GUILD_SHOP_BUY* message);
    void Server_RespAllianceMallLv(MSG_RESP_GUILD_SHOP_LEVEL* message);
};
