/*
 * Lays out the messages of the alliance's shop: its purchases, its level and the requests for
 * both.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

void RequestGuildShopBuy(int alliance, int goods, int count);
void ReqAllianceShopLv(int alliance);

union MSG_RESP_GUILD_SHOP_DB {
    RECORD(1024, 3531);
    AT(6, i16 count);
    // From 16 on the record has 1008 bytes, so 252 rows fit only while an ItemInfo takes at most
    // four.
    LIST(16, ItemInfo, 252, purchases, count);
};

union MSG_RESP_GUILD_SHOP_BUY {
    RECORD(20, 3532);
    AT(4, i16 result; u16 goods);
    AT(18, u16 bought);  // bought today
};

union MSG_RESP_GUILD_SHOP_LEVEL {
    RECORD(8, 3563);
    AT(4, u8 level);
};

union MSG_REQUEST_ALLIANCESHOPLEVEL {
    RECORD(20, 3562);
    AT(8, u64 me; i32 alliance);
};

union MSG_REQUEST_GUILDSHOPBUY {
    RECORD(26, 3530);
    // The filler puts count at 24, behind goods at 20.
    AT(8, u64 me; i32 alliance; u16 goods; u8 filler22[2]; u16 count);
};
