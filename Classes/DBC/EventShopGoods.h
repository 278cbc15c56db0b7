#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

// Goods of the events' shop.
struct T_WorldTreeShopData {
    u16 ID = xml("ID");
    i32 Num = xml("Num");  // the price
    i16 BuyNum = xml("BuyNum");
    TypeResInfoBig Reward = xml("Reward").all();
};
