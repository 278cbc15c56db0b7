// What is paid for in the spell room.
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Player.h"
#include "Classes/Net/NetCenter/MagicHandler.h"
#include "Classes/UI/Payment/PayType.h"

static void BuyAll(const T_PayOrder& order) {
    for (int magic : order.parameters) RequestBuyMagicProps(magic, 1);
}

static std::string namesOfSpells(const T_PayOrder& order) {
    std::string names;
    for (int id : order.parameters) {
        const T_MagicInfo* spell = StaticDB::GetMagicInfo(u16(id));
        if (!spell || spell->levels.empty()) continue;
        names += names.empty() ? " " : ", ";
        names += GetTextInfo(spell->levels.front().NameID);
    }
    return FormatText(GetTextInfo(1640), {names + " "});
}

static void inGold(const T_PayOrder& order, T_ShownPrice& price) {
    price = {std::to_string(order.amount), "ui/res/money.png.pvr.ccz", GetMainPlayer()->GetMoney() < order.amount};
}

static const PayTypes s_payments({
    {PayAlert_BuySpell, {.parameters = 1, .pay = BuyAll}},
    {PayAlert_SupplySpells,
     {.message = namesOfSpells, .price = inGold, .parameters = 1, .alwaysAsks = true, .pay = BuyAll}},
    {PayAlert_UpgradeSpell, {.parameters = 1, .pay = [](auto& order) { RequestUpgradeMagic(order[0], 1); }}},
    {PayAlert_SpeedUpSpell, {.pay = [](auto&) { GetMainPlayer()->SpeedUpgradeMagic(); }}},
});
