// What the currency shops sell.
#pragma once
#include "Classes/DBC/StaticDB_PointShop.h"

enum PROPS_SHOP_TYPE : int {
    PropsShop_Merit = 11,   // its goods come from the server, their prices from the item table
    PropsShop_Score = 12,   // goods from the server, with prices of their own
    PropsShop_Emblem = 13,  // sells for victory badges
    PropsShop_Reputation = 14,
    PropsShop_Reels = 15,  // sells for the draw of equipment
    PropsShop_Alliance = 16,
    PropsShop_WorldTree = 17,
    PropsShop_FlashSale = 18,
    PropsShop_WorldTree2 = 19,
    PropsShop_WorldTree3 = 20,
    PropsShop_Forge = 21,
    PropsShop_BoardGame = 22,
    PropsShop_Dice = 23,
    PropsShop_BattlePass = 24,
    PropsShop_DreamLand = 25,
};

// What a purchase brings, and the price of one piece.
struct T_Goods_Info {
    u8 Number;
    i32 Value;
    i64 GetPrice() const { return i64{Number} * Value; }
};

// A place on a shop's shelf.
struct ShopItem {
    u16 item;
    u8 slot, bought;
    bool operator==(const ShopItem&) const = default;
};

// Goods that are sold for starlight.
struct T_Cash_Good_Info {
    u16 Id = xml("Id");
    i32 Value = xml("Value");
    i32 NameId = xml("NameId");
    i32 TextId = xml("TextId");
    i32 DayMax = xml("DayMax");
    std::string Icon = xml("Icon");
};

struct T_Consortia_Good_Info {
    u16 Id = xml("Id");
    i32 UnitPrice = xml("UnitPrice");         // in the alliance wealth that the player has earned
    i32 UnitPrice1 = xml("UnitPrice1");       // in alliance points
    i32 limited = xml("limited");             // purchases a day
    i32 Building = xml.parent()("Building");  // the level of the alliance's shop that the goods need
    i32 Type = xml("Type");
    i32 Order = xml("Order");
    ItemInfo Item = xml("Item").of(2);
};

namespace StaticDB {

std::optional<T_Goods_Info> GetScoreGoods(u16 item);
std::optional<bool> IsShopLimited(PROPS_SHOP_TYPE shop);  // true: each of the shop's goods can be bought once
const std::vector<ShopItem>& GetEmblemItems();
const T_Cash_Good_Info* GetCashGoodInfo(u16 id);
const std::map<u16, T_Consortia_Good_Info>& GetConsortiaGoods();
const std::vector<T_Reputation_Good_Info>& GetEmblemGoods();  // in the order of the file

}  // namespace StaticDB
