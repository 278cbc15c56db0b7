#pragma once
#include "engine/Std.h"

struct T_CashShopInfo;

struct PriceText {
    std::string text;
    bool isComplete;  // otherwise it is a number that needs its currency
};

// A price in real money: the store's own text, or what the operators ask in the currency of the user's language, or the
// bare number in a format of its own.
PriceText MakePriceText(u8 format, float price, int product);
std::string MakePriceTextByShopConfig(const T_CashShopInfo* product);  // "": there is none
u8 PriceFormatOfLanguage();
