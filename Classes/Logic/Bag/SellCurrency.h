#pragma once
#include "engine/Std.h"

// What an item is sold for.
struct SellCurrency {
    u8 sellType;
    u16 resource;  // a player's resource type
    const char* picture;
    int name;
    bool hasLimit = true;
};

const SellCurrency* GetSellCurrency(u8 sellType);  // null: the item can't be sold
