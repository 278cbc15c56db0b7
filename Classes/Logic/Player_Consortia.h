#pragma once
#include "engine/Std.h"

struct ItemInfo;
union MSG_RESP_GUILD_SHOP_BUY;
union MSG_RESP_GUILD_SHOP_DB;
union MSG_RESP_GUILD_SHOP_LEVEL;

// The user in his alliance: what its shop offers him.
class Player_Consortia {
  public:
    bool IsInAlliance();
    int GetGuildShopItemBuyNum(u16 goods);  // purchases today
    int GetGuildShopLevel();
    void ClearGuildShopDB();
    void Server_RespGuildShopDB(MSG_RESP_GUILD_SHOP_DB* message);
    void Server_RespGuildShopBuy(MSG_RESP_GUILD_SHOP_BUY* message);
    void Server_RespAllianceMallLv(MSG_RESP_GUILD_SHOP_LEVEL* message);
};
