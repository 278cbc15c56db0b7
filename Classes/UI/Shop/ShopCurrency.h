// The currencies of the shops, and purchases with them.
#pragma once
#include "Classes/DBC/StaticDB_ItemShop.h"

struct ShopCurrency {
    PROPS_SHOP_TYPE shop;
    u16 resource;                         // number of the player's resource
    int tooLittle = 0;                    // id of the text for players who have too little
    int question = 0;                     // id of the text that asks before a purchase
    void (*setHeld)(i64 held) = nullptr;  // changes the player's amount at once, before the server answers
    i64 GetHeld() const;
};

const ShopCurrency* GetShopCurrency(PROPS_SHOP_TYPE shop);  // null: only the caller knows how to pay

// Orders an item and takes the price. `item` is an item's id, but in the shop for merit its place on the shelf. False:
// the shop doesn't sell it.
bool BuyShopItem(PROPS_SHOP_TYPE shop, u16 item, int count, i64 price);
