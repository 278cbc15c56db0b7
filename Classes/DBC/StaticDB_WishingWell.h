// The wishing well's themes, and what can be wished for in each.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

enum E_WishType : u8 { Wish_Item = 1, Wish_Rune = 2, Wish_Soul = 3 };  // the first two are items

struct T_WishingWellItem {
    E_WishType Type = xml("Type");
    u8 BaseNum = xml("BaseNum");
    u16 Mark = xml("Mark"), PropId = xml("PropId"), SoulId = xml("SoulId");
    u16 LimitLow = xml("Limit")[0], LimitHigh = xml("Limit")[1];  // the range of the player's battle power; 0: no limit
    u16 Version = xml("Version");

    TypeResInfoBig Reward(int count) const;
    bool Suits(int power) const { return LimitLow <= power && (!LimitHigh || power <= LimitHigh); }
};

struct T_WishingWellTheme {
    static constexpr u8 OwnChoice = 3;  // the player chooses among all wishes in range
    u8 Id = xml("Id"), ItemNum = xml("ItemNum");
    i32 Text1 = xml("Text1");
    std::vector<T_WishingWellItem> Items = kids();
};

namespace StaticDB {

const T_WishingWellTheme* GetWishingWellTheme(u8 theme);
const T_WishingWellItem* GetWishingWellItem(u8 theme, u16 mark);
int GetWishingPropNum(int wishes);  // the price of the next wish, in wishing pennies
int GetWishesADay();
u8 GetWishingWellVersion();  // the server only tells themes that this version of the table has

}  // namespace StaticDB
