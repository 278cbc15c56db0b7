/*
 * Declares the requests for items and shops, and the byte layouts of the messages they exchange
 * with the server. RECORD states a message's size and number, AT places fields at an offset, and
 * LIST ties an array to its greatest length and to the count that says how much of it is filled.
 * Answers keep their fields from byte 4 on, requests from byte 8 on. Both ends rely on these
 * offsets, so a field can't be moved or widened on one side alone.
 */
#pragma once
#include "Classes/DBC/StaticDB_ItemShop.h"
#include "Classes/Net/Record.h"

// What an item is used for; the target is a hero, a pet or a count.
enum ItemUse : int {
    // These numbers are sent in MSG_REQUEST_USEITEM::use, so they must keep their values; 2 has no
    // name here.
    ItemUse_Plain = 0,
    ItemUse_HeroExp = 1,
    ItemUse_Batch = 3,
    ItemUse_HeroSkillExp = 4,
    ItemUse_OpenGift = 5,
    ItemUse_PetSkillExp = 6,
    ItemUse_PetEgg = 7,
    ItemUse_Pet = 8,
    ItemUse_SoulArms = 9,
    ItemUse_HeroTopExp = 10,
    ItemUse_OptionalGift = 11,
};

// ---- items and shops
void RequestUseItem(int target, int use, const ItemInfo* items, int count);
void RequestSellItem(u16 item, u16 count);
void RequestItemLottery(int kind);
void RequestItemLotteryTime();
void RequestRefreshShopItem();
void RequestBuyShopItem(u16 goods);
void RequestSpecialItemInfo();
void RequestAddItemGrid(int slots);
void RequestBuyBest3ShopItem(u16 goods, u16 count);
void RequestBuyShopItemEx(u16 goods, u16 count);
void RequestBuyShopItemPublic(u16 goods, u16 count, u8 shop);
void RequestItemExchange(int item, int count);
void RequestRefreshBest3ShopItem();  // does nothing: this shop can't be refreshed

// ---- answers

union MSG_RESP_ITEMINFO {
    RECORD(1024, 2500);
    AT(4, u16 count);
    AT(7, u8 kind);  // 1: skins, 3: tower-defence items, others: the bag
    // 16 + 252 * 4 = 1024, so a full list ends with the message.
    LIST(16, ItemInfo, 252, items, count);
};

union MSG_RESP_UPDATE_ITEM {
    RECORD(10, 2501);
    AT(4, u16 item, count, kind);  // 0: the bag, 1: runes, 2: skins, 3: tower-defence items
};

union MSG_RESP_RUNES_INFO {
    RECORD(1024, 1562);
    AT(6, i16 count);
    LIST(16, ItemInfo, 252, runes, count);
};

union MSG_RESP_GCS_ITEM_DATA {
    RECORD(1024, 3942);
    AT(4, u16 count);
    LIST(16, ItemInfo, 252, items, count);
};

struct WIRE ItemExpiry {
    // The id has 32 bits here, although items are sent with 16 bits in the requests below.
    u32 id, time;
};

union MSG_SYNC_EXPIRE_ITEM_CFG {
    RECORD(1024, 2538);
    AT(4, u8 count);
    LIST(8, ItemExpiry, 127, items, count);
};

union MSG_RESP_ADDITEMGRID {
    RECORD(8, 2519);
    AT(4, u16 extra, added);
};

union MSG_RESP_USE_ITEM_INFO {
    RECORD(12, 2520);
    AT(4, u16 item, count; u8 result);  // 0 and 3: used, 1: sold, others: refused
};

union MSG_RESP_ITEM_EXCHANGE {
    RECORD(8, 2533);
    AT(4, u8 result);
};

// ---- shops

union MSG_RESP_SHOPITEMINFO {
    RECORD(1024, 2513);
    AT(4, i16 count; u16 refreshes);  // refreshes made today
    // Room for 15 goods ends at 16 + 15 * 4 = 76, right where scoreCount stands, so ShopItem can't
    // grow beyond 4 bytes.
    LIST(16, ShopItem, 15, goods, count);
    AT(76, u8 scoreCount);
    LIST(78, ShopItem, 236, scoreGoods, scoreCount);
};

struct ReputationShopData {
    u32 goods;
    i32 units;
};

// Purchases since the shop's limits were last reset.
union MSG_RESP_SHOP_REPUTATION_INFO {
    // The reputation shop (2531) and the emblem shop (2537) share this layout; just the message's
    // number tells whose purchases these are.
    RECORD(1024, 2531, 2537);
    AT(4, u8 count);
    LIST(16, ReputationShopData, 126, purchases, count);
};

union MSG_RESP_BUY_SHOPITEMEX {
    RECORD(16, 2524);
    AT(4, u16 goods);
    AT(8, u16 bought);  // bought today
    AT(12, u8 result);
};

union MSG_RESP_BUY_SHOP_ITEM_PUBLIC {
    RECORD(12, 2526);
    // shop is sent back with the result, because one message serves several shops and the goods
    // alone don't name theirs.
    AT(4, u8 result, shop; u16 goods, units);
};

union MSG_RESP_SHOW_GETREWARD {
    RECORD(808, 6208);
    AT(804, u8 count);
    AT(805, u8 last);  // 2: the last record of a list
    // The list comes before its count: 4 + 100 * 8 = 804, where count stands.
    LIST(4, TypeResInfoBig, 100, rewards, count);
};

union MSG_RESP_ITEM_SHOP_OPEN {
    RECORD(5, 6207);
    AT(4, u8 open);
};

union MSG_REQUEST_USEITEM {
    RECORD(38, 2504);
    AT(8, i32 target, use; u16 count);
    // Five items fill the request to its end: 18 + 5 * 4 = 38. More kinds of items need further
    // requests.
    LIST(18, ItemInfo, 5, used, count);
};

union MSG_REQUEST_SELLITEM {
    RECORD(12, 2505);
    AT(8, u16 item, count);
};

union MSG_REQUEST_ITEMLOTTERY {
    RECORD(12, 2508);
    AT(8, i32 kind);
};

union MSG_REQUEST_BUYSHOPITEM {
    RECORD(10, 2514);
    AT(8, u16 goods);
};

union MSG_REQUEST_ADDITEMGRID {
    RECORD(12, 2518);
    AT(8, u16 slots);
};

union MSG_REQUEST_BUYBEST3SHOPITEM {
    RECORD(12, 2521);
    // goods has one byte here but two in the other purchases, so the requests can't stand in for
    // each other.
    AT(8, u8 always1, goods; u16 count);
};

union MSG_REQUEST_BUYSHOPITEMEX {
    RECORD(16, 2523);
    AT(8, u16 goods, count);
};

union MSG_REQUEST_BUYSHOPITEMPUBLIC {
    // shop is the last byte, 8 + 2 + 2 + 1 = 13, with no padding behind it.
    RECORD(13, 2525);
    AT(8, u16 goods, count; u8 shop);
};

union MSG_REQUEST_ITEMEXCHANGE {
    RECORD(12, 2532);
    AT(8, u16 item, count);
};
