/*
 * Turns a real-money price into text for the player's language, trying sources from most to least
 * specific. The platform's own text for the product wins if it is not empty, then the shop
 * configuration's price in the language's currency or in dollars, then a bare number.
 * PriceFormatOfLanguage gives the format number that MakePriceText needs for that last case.
 */
#include "Classes/UI/Payment/PriceText.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_CashShop.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "engine/Format.h"
#include "platform/PlatformImpl.h"

using engine::format;

// How each language writes prices. The places in a format are the price and the currency's name.
struct Currency {
    u8 language;
    const char* code;
    std::string (*write)(float price, const char* name);
};

// The conversion to int cuts the fraction off before the separators go in, so 1234.9 becomes
// "1,234".
static std::string thousands(float price) { return FormatThousandsSeparator(int(price), ','); }
static std::string beforeEuros(float price, const char* name) { return format("%s %.2f", name, price); }
static std::string afterWhole(float price, const char* name) { return format("%d %s", int(price), name); }

// Searched by language. Languages without a row, such as 2 and 15, get the dollar price.
static constexpr Currency Currencies[] = {
    {1, "TWD", [](float price, const char* name) { return name + (" " + thousands(price)); }},
    {3, "EUR", beforeEuros},
    {4, "EUR", beforeEuros},
    {8, "EUR", beforeEuros},
    {13, "EUR", beforeEuros},
    {18, "EUR", beforeEuros},
    {9, "THB", afterWhole},
    {5, "RUB", [](float price, const char* name) { return format("%.1f %s", price, name); }},
    {6, "JPY", [](float price, const char* name) { return thousands(price) + " " + name; }},
    {10, "KRW", [](float price, const char* name) { return thousands(price) + name; }},
    {12, "TRY", [](float price, const char* name) { return format("%.2f %s", price, name); }},
    {11, "IDR", afterWhole},
    {7, "RMB", afterWhole},
    {14, "BRL", beforeEuros},
    {16, "VND", [](float price, const char* name) { return format("%s %.0f", name, price); }},
    {17, "IRR", [](float price, const char* name) { return thousands(price / 10) + " " + name; }},
};

std::string MakePriceTextByShopConfig(const T_CashShopInfo* product) {
    constexpr int CurrencyName = 77;
    if (!product) return "";
    const auto* currency = std::ranges::find(Currencies, g_Lang, &Currency::language);
    // Both kinds of miss, a language without a row and a product without a price in that currency,
    // end up as prices.end(). The test below therefore also keeps the past-the-end currency from
    // being dereferenced.
    const auto price = currency == std::end(Currencies) ? product->prices.end() : product->prices.find(currency->code);
    if (price != product->prices.end()) return currency->write(price->second, GetTextInfo(CurrencyName));
    return format("USD: %.2f", product->priceUsd);
}

// For 1299.5, format 1 gives "1299.50", format 2 "1,299", format 8 the rounded "1300", and an
// unlisted format the truncated "1299".
static std::string bareNumber(u8 numberFormat, float price) {
    switch (numberFormat) {
        case 1:
        case 3:
        case 6:
        case 9:
            return format("%.2f", price);
        case 2:
        case 7:
        case 12:
            return thousands(price);
        case 4:
            return format("%.1f", price);
        case 8:
            return format("%.0f", price);
        case 10:
            return thousands(price / 10);
        default:
            return std::to_string(int(price));
    }
}

PriceText MakePriceText(u8 numberFormat, float price, int product) {
    const std::string local =
        product > 0 && IsGPCurrencyPriceFlag() ? PlatformImpl::getGPCurrencyPrice(product) : std::string();
    if (!local.empty()) return {local, true};
    // An unknown product yields an empty text here, which selects the bare number and marks it as
    // incomplete.
    const std::string configured = MakePriceTextByShopConfig(StaticDB::GetCashShopInfo(product));
    return configured.empty() ? PriceText{bareNumber(numberFormat, price), false} : PriceText{configured, true};
}

u8 PriceFormatOfLanguage() {
    switch (g_Lang) {
        case 1:
        case 6:
        case 7:
        case 10:
            return 2;
        case 5:
            return 4;
        case 9:
        case 11:
        case 15:
            return 0;
        case 16:
            return 8;
        case 17:
            return 10;
        default:
            // The comparison becomes 1 or 0: format 1 for the languages up to 18 not listed above,
            // format 0 for a number outside the range.
            return g_Lang >= 1 && g_Lang <= 18;
    }
}
