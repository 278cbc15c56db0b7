// What the currency shops take, and how something is bought there.
#pragma once
#include "Classes/DBC/StaticDB_ItemShop.h"

struct ShopCurrency {
    PROPS_SHOP_TYPE shop;
    u16 resource;                         // as a player's resource
    int tooLittle = 0;                    // what is said then
    int question = 0;                     // the text that repeats a price
    void (*setHeld)(i64 held) = nullptr;  // at once, before the server's answer
    i64 GetHeld() const;
};

const ShopCurrency* GetShopCurrency(PROPS_SHOP_TYPE shop);  // null: the caller alone knows

// Orders it and takes the price. Goods are named by their item, those for merit by their place on the shelf. False: the
// shop doesn't sell it.
bool BuyShopItem(PROPS_SHOP_TYPE shop, u16 item, int count, i64 price);
