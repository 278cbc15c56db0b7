// The payments in the Spell Loft.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/City/Player_Magic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/MagicHandler.h"
#include "Classes/UI/Payment/PayType.h"

// The parameters are spell ids, and each gets its own request for one piece. An empty list sends
// nothing.
static void BuyAll(const T_PayOrder& order) {
    for (int magic : order.parameters) RequestBuyMagicProps(magic, 1);
}

// Spells are sold only for coins.
static void BuyForGold(T_PayOrder& order) {
    // The spells are requested only when Refuse returns false. Otherwise nothing is bought, and
    // the order is dropped as well if the player lacks the credit.
    if (!Refuse(order.credit >= 1, Phrase::TooLittleMoney)) return BuyAll(order);
    if (!HasCredit(order.credit)) order.Drop();
}

// Gives an empty name for a spell without a record at its current level; namesOfSpells leaves such
// spells out.
static const char* nameOf(int spell) {
    const T_MagicLvlInfo* level = StaticDB::GetMagicLvlInfo(u16(spell), u8(my<Player_Magic>()->GetMagicLevel(spell)));
    return level ? GetTextInfo(level->NameID) : "";
}

static std::string namesOfSpells(const T_PayOrder& order) {
    std::string names;
    // The first name follows a space and later ones a comma, so A and B become " A, B " with the
    // space added at the end.
    for (int id : order.parameters)
        if (const std::string name = nameOf(id); !name.empty()) names += (names.empty() ? " " : ", ") + name;
    return FormatText(GetTextInfo(1640), {names + " "});
}

static std::string sayResearch(const T_PayOrder&) {
    constexpr int FinishNow = 34614;
    const int spell = my<Player_Magic>()->GetUpgradeMagicId();
    // A negative id means that no spell is being improved, and the message stays empty.
    return spell < 0 ? "" : FormatText(GetTextInfo(FinishNow), {nameOf(spell)});
}

static void inGold(const T_PayOrder& order, T_ShownPrice& price) {
    // The last value is true when the player has less money than the price.
    price = {std::to_string(order.amount), "ui/res/money.png.pvr.ccz", GetMainPlayer()->GetMoney() < order.amount};
}

// The upgrade reads order[0], so its order must carry the spell's id, as PropRoomFrame::_upgrade
// provides it.
static const PayTypes s_payments({
    {PayAlert_BuySpell, {.pay = BuyAll, .showsCaller = true}},
    {PayAlert_SupplySpells,
     {.message = namesOfSpells, .price = inGold, .alwaysAsks = true, .checksCredit = true, .pay = BuyForGold}},
    {PayAlert_UpgradeSpell,
     {.parameters = 1, .pay = [](auto& order) { RequestUpgradeMagic(order[0], 1); }, .showsCaller = true}},
    {PayAlert_SpeedUpSpell,
     {.message = sayResearch, .pay = [](auto&) { my<Player_Magic>()->SpeedUpgradeMagic(); }, .showsCaller = true}},
});
