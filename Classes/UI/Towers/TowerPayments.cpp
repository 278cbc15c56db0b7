// Purchases in the Towers of the pass and in the endless journey.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EndlessMagic.h"
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/UI/Payment/PayType.h"

// The amount comes from the settings and not from the order, which this purchase doesn't use.
static std::string sayStrength(const T_PayOrder&) {
    constexpr int More = 182012;
    return FormatText(GetTextInfo(More), {StaticDB::GetTDSettings().BuyStrength});
}

static std::string sayPurchasesLeft(const T_PayOrder&) {
    return FormatText(GetTextInfo(Phrase::LeftToday), {my<Player_TowerDefence>()->GetTDInfo().purchasesLeft});
}

// order[0] is the spell's id and order[1] the number to buy: 4 spells at a price of 30 need 120
// diamonds before the request goes out.
static void buySpell(const T_PayOrder& order) {
    const T_EndlessMagic* spell = StaticDB::GetEndlessMagic(order[0]);
    if (HasDiamonds(spell ? spell->Price * order[1] : 0)) RequestEndlessBuyMagic(order[0], order[1]);
}

// Ties each kind of purchase to its own texts and its payment step. The spell entry sets only the
// payment, so its other fields keep their defaults.
static const PayTypes s_payments({
    {PayAlert_BuyTowerStrength,
     {.message = sayStrength,
      .countTip = sayPurchasesLeft,
      .pay = [](auto&) { RequestBuyStrength(0, 0); },
      .showsCaller = true}},
    {PayAlert_BuyEndlessSpell, {.pay = buySpell}},
});
