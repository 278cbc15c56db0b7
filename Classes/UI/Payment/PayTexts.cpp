// What the dialog says about payments whose features are still to come. Each row moves to its feature's own payments.
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/UI/Payment/PayType.h"

// Positions in T_PayOrder::parameters. A position beyond the end reads as 0.
enum E_Parameter { First, Second, Third };
constexpr int Question = 1601, Present = 36056, Quickly = 40062;

// An unknown hero gives an empty string, which makes the dialog fall back to the row's `text`, or
// to the currency's own texts if that is 0.
static std::string NameOfHero(const T_PayOrder& order) {
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(order[First]));
    return hero ? FormatText(GetTextInfo(115097), {GetTextInfo(hero->NameID)}) : "";
}

// Falls back in the same way as NameOfHero() if the buff is unknown.
static std::string NameOfBuff(const T_PayOrder& order) {
    const T_BuffInfo* buff = StaticDB::GetBuffInfo(order[First]);
    return buff ? FormatText(GetTextInfo(115042), {GetTextInfo(buff->NameID)}) : "";
}

// Parameters 2 and 5 append "(2/5)" to the text. A second parameter that is 0 or missing leaves
// the text without a count.
static std::string CountTo(int text, const T_PayOrder& order) {
    return order[Second] ? FormatText("%s(%d/%d)", {GetTextInfo(text), order[First], order[Second]})
                         : GetTextInfo(text);
}

// Orders with fewer than three parameters keep the price as it was prepared.
static void FreeOrCounted(const T_PayOrder& order, T_ShownPrice& price) {
    constexpr int Free = 34556;
    if (order.parameters.size() < 3) return;
    // The free case replaces the whole price: the icon goes, and isLacking and canConfirm return
    // to false and true. The other case changes only the text and keeps the rest: an amount of 100
    // with a third parameter of 250 shows "100/250".
    if (order[Second] > 0)
        price = {GetTextInfo(Free), ""};
    else
        price.text = FormatText("%d/%d", {order.amount, order[Third]});
}

// Values are put into a message in the order listed: for PayAlert_AddSandTableEnergy, a credit of
// 50 and parameters 3 and 2 give 50, 3, 2. That purchase can be confirmed only while its second
// parameter is at least 1. Numbers 84 and 100 are PayAlert_RefreshTrial and PayAlert_FinishQuickly
// in the enum, while 63 has no name there. The texts of 100 hold only for orders with exactly
// three parameters.
static const PayTypes s_texts({
    {PayAlert_PresentClips, {.title = Present, .text = 36055, .paidWith = Pay_HeroClip}},
    {PayAlert_PresentItems, {.title = Present, .message = SayOfOrder(34778, Second), .paidWith = Pay_Item}},
    {PayAlert_PresentCredit, {.title = Present, .text = 36054}},
    {PayAlert_SnatchOnSandTable, {.text = 34319}},
    {PayAlert_AddSandTableEnergy,
     {.message = SayOfOrder(34339, PriceInCredit, First, Second),
      .price = [](auto& order, auto& price) { price.canConfirm = order[Second] >= 1; },
      .video = 10}},
    {PayAlert_AttackSandTableBoss, {.text = 34425}},
    {PayAlert_AllianceBuff, {.message = NameOfBuff, .paidWith = Pay_OwnConsortiaWealth}},
    {PayAlert_AddChampionshipEntries, {.message = SayOfOrder(117039, PriceInCredit)}},
    {PayAlert_ReviveChampion, {.text = 117050}},
    {E_PayAlertType(63), {.text = 122002}},
    {PayAlert_BuySlotMachineCoins, {.message = SayOfOrder(121003, First)}},
    {PayAlert_RefreshLoveDial, {.message = [](auto& order) { return CountTo(34947, order); }}},
    {PayAlert_BuyNobilityGift, {.text = 34989}},
    {E_PayAlertType(84), {.message = SayOfOrder(1674, Third)}},
    {PayAlert_ChangeAllianceHero, {.message = NameOfHero, .paidWith = Pay_ConsortiaWealth}},
    {E_PayAlertType(100), {.title = Quickly, .message = SayOfOrder(40063, Second, Third), .values = 3}},
    {PayAlert_RefreshWishTree, {.title = Question, .text = 1972}},
    {PayAlert_RefreshRedChallenge, {.text = 140008}},
    {PayAlert_ApplyForPvp,
     {.message = [](auto& order) { return FormatText(GetTextInfo(174112), {GetTextInfo(order[Second])}); }}},
    {PayAlert_RespawnOnTerritory, {.text = 219}},
    {PayAlert_RespawnTerritoryHero, {.text = 101041}},
    {PayAlert_BuyForgeBuilding, {.text = 2805, .paidWith = Pay_Resource, .alwaysAsks = true}},
    {PayAlert_BuyForgeWeapon, {.text = 2816, .paidWith = Pay_Resource, .price = FreeOrCounted, .alwaysAsks = true}},
    {PayAlert_ApplyForPowerWar, {.title = Question, .text = 192013}},
    {PayAlert_BargainInAlliance, {.message = SayOfOrder(115035, PriceInCredit), .alwaysAsks = true}},
});
