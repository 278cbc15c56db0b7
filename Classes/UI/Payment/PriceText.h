#pragma once
#include "engine/Std.h"

struct T_CashShopInfo;

struct PriceText {
    std::string text;
    bool isComplete;  // false: a number that needs its currency
};

// A price in real money: the store's own text, or the operators' price in the currency of the player's language, or the
// bare number in the given format.
PriceText MakePriceText(u8 format, float price, int product);
std::string MakePriceTextByShopConfig(const T_CashShopInfo* product);  // "": the product has no price
u8 PriceFormatOfLanguage();
