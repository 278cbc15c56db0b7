#pragma once
#include "xml/XmlRow.h"

// Items that the code asks for by name.
enum E_ItemId : u16 {
    ItemId_Horn = 34,
    ItemId_WishingPenny = 42,
    ItemId_NameTag = 44,
    ItemId_DungenTicket = 52,
    ItemId_TaskCard = 53,
    ItemId_TaskPotion = 54,
    ItemId_HeroPlace = 55,
    ItemId_HeroPenny = 2234,
    ItemId_Lantern = 3326,
    ItemId_RelicScroll = 3388,
};

// These bytes are also the record of the file KQitem.data.
struct T_ItemInfo {
    i32 ItemType = xml.has("ItemType") ? u16(xml("ItemType")) : -1;
    i32 SellValue = xml("SellValue");
    i32 ShopNum = xml("ShopNum");
    i32 ShopValue = xml("ShopValue");
    i32 Data = xml("Data");
    i32 NameId = xml("NameId");
    i32 TextId = xml("TextId");
    i32 TextId2 = xml("TextId2");
    u16 Id = xml("Id");
    u16 StackNum = xml("StackNum");
    u16 GiftId = xml("GiftId");
    u16 filler1 = 0;
    i32 ExpiryDate = xml("ExpiryDate");
    u8 kind = xml.parent()("TypeId");
    u8 SType = xml("SType");
    u8 Quality = xml("Quality");
    u8 shop_unsing_limit = xml("shop_unsing_limit");
    u8 Only = xml("Only");
    u8 SellType = xml("SellType");
    std::array<char, 32> icon{};  // the picture's path
    u16 filler2 = 0;
};
static_assert(sizeof(T_ItemInfo) == 84 && offsetof(T_ItemInfo, Id) == 32 && offsetof(T_ItemInfo, icon) == 50);

struct T_ItemExChange {
    i32 id;
    u16 count;
};

// One step of the bag's size.
struct T_BagGridInfo {
    u8 kind = xml.parent()("TypeId");
    u8 filler = 0;
    u16 Id = xml("Id");
    u16 Name = xml("Name");          // the bag's slots after this step
    u16 CostCash = xml("CostCash");  // 0: free from the start
};
static_assert(sizeof(T_BagGridInfo) == 8);

namespace StaticDB {

const T_ItemInfo* GetItemDBInfo(u16 id);
const std::map<u16, T_ItemInfo>& GetItemDBInfos();
const std::vector<T_ItemExChange>* GetItemExChangeList(u16 id);  // does not load the table

struct ItemSettings {
    i32 CashCost1 = xml("CashCost1");  // the price of one draw of the item lottery
    i32 CashCost2 = xml("CashCost2");  // the price of ten draws
};
const ItemSettings& GetItemSettings();

}  // namespace StaticDB
