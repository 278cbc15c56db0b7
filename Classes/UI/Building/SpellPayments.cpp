// What is paid for in the spell room.
#include "Classes/Logic/Player.h"
#include "Classes/Net/NetCenter/MagicHandler.h"
#include "Classes/UI/Payment/PayType.h"

static void BuyAll(const T_PayOrder& order) {
    for (int magic : order.parameters) RequestBuyMagicProps(magic, 1);
}

static const PayTypes s_payments({
    {PayAlert_BuySpell, {.parameters = 1, .pay = BuyAll}},
    {PayAlert_SupplySpells, {.parameters = 1, .pay = BuyAll}},
    {PayAlert_UpgradeSpell, {.parameters = 1, .pay = [](auto& order) { RequestUpgradeMagic(order[0], 1); }}},
    {PayAlert_SpeedUpSpell, {.pay = [](auto&) { GetMainPlayer()->SpeedUpgradeMagic(); }}},
});
