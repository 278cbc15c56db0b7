// What the dialog says about payments whose features are still to come. Each row moves to its feature's own payments.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/FormatText.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_GameSystem.h"
#include "Classes/Logic/Tool_Time.h"
#include "Classes/UI/Payment/PayType.h"

enum E_Value { Credit = -1, First = 0, Second, Third, Fourth };  // the price, or a parameter of the order
enum E_Privilege { Privilege_Talents = 1, Privilege_Fates = 2, Privilege_Training = 3, Privilege_Heroes = 4 };
constexpr int Fates = 60;  // a group that shares a tick
constexpr int Notice = 68, Question = 1601, Present = 36056, Quickly = 40062;

static auto Say(int text, auto... values) {
    return [=](const T_PayOrder& order) {
        const auto get = [&](int value) { return value == Credit ? order.credit : order[size_t(value)]; };
        return FormatText(GetTextInfo(text), {get(values)...});
    };
}

static std::string NameOfHero(const T_PayOrder& order) {
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(u16(order[First]));
    return hero ? FormatText(GetTextInfo(115097), {GetTextInfo(hero->NameID)}) : "";
}

static std::string NameOfBuff(const T_PayOrder& order) {
    const T_BuffInfo* buff = StaticDB::GetBuffInfo(order[First]);
    return buff ? FormatText(GetTextInfo(115042), {GetTextInfo(buff->NameID)}) : "";
}

static std::string NamesOfSpells(const T_PayOrder& order) {
    std::string names;
    for (int id : order.parameters) {
        const T_MagicInfo* spell = StaticDB::GetMagicInfo(u16(id));
        if (!spell || spell->levels.empty()) continue;
        names += names.empty() ? " " : ", ";
        names += GetTextInfo(spell->levels.front().NameID);
    }
    return FormatText(GetTextInfo(1640), {names + " "});
}

static std::string CountTo(int text, const T_PayOrder& order) {
    return order[Second] ? FormatText("%s(%d/%d)", {GetTextInfo(text), order[First], order[Second]})
                         : GetTextInfo(text);
}

static std::string FinishQuickly(const T_PayOrder& order) {
    return Player_GameSystem::m_pThis->IsBattlePassVIP() ? GetTextInfo(128027) : Say(40063, Second, Third)(order);
}

// Gold or crystals up to the brim, or both
static auto SayFilling(int one, bool withAmount) {
    return [=](const T_PayOrder& order) {
        constexpr int Both = 10304, Crystals = 1642, Gold = 1643;
        if (order[First] == 2) return std::string(GetTextInfo(Both));
        const char* what = GetTextInfo(order[First] == 1 ? Crystals : Gold);
        return withAmount ? FormatText(GetTextInfo(one), {std::to_string(order[Second]), what})
                          : FormatText(GetTextInfo(one), {what});
    };
}

static std::string SayProtection(const T_PayOrder& order) {
    const std::string time = FormateTime(u32(order[Second]) * 3600, Time_Seconds, false);
    return FormatText(GetTextInfo(1641), {time, GetTextInfo(1644)});
}

static void InGold(const T_PayOrder& order, T_ShownPrice& price) {
    price = {std::to_string(order.amount), "ui/res/money.png.pvr.ccz", GetMainPlayer()->GetMoney() < order.amount};
}

static void FreeOrCounted(const T_PayOrder& order, T_ShownPrice& price) {
    constexpr int Free = 34556;
    if (order.parameters.size() < 3) return;
    if (order[Second] > 0)
        price = {GetTextInfo(Free), ""};
    else
        price.text = FormatText("%d/%d", {order.amount, order[Third]});
}

static const PayTypes s_texts({
    {PayAlert_AddHeroPlaces, {.title = Notice, .text = 91001}},
    {PayAlert_FillStorage, {.message = SayFilling(1641, true), .caption = SayFilling(1640, false)}},
    {PayAlert_Protection,
     {.message = SayProtection,
      .caption = [](auto&) { return FormatText(GetTextInfo(1640), {GetTextInfo(1644)}); },
      .values = 2}},
    {PayAlert_AddDungeonEntries, {.title = Notice, .message = Say(34020, Credit)}},
    {PayAlert_RefreshTalent, {.text = 34520, .offersTick = true, .privilege = Privilege_Talents}},
    {PayAlert_PresentClips, {.title = Present, .text = 36055, .paidWith = Pay_HeroClip}},
    {PayAlert_PresentItems, {.title = Present, .message = Say(34778, Second), .paidWith = Pay_Item}},
    {PayAlert_PresentCredit, {.title = Present, .text = 36054}},
    {PayAlert_FinishTask, {.title = Quickly, .message = FinishQuickly, .values = 3, .video = 11}},
    {PayAlert_RefreshTasks, {.title = 40064, .message = Say(40065, First), .values = 1}},
    {PayAlert_DonateResource, {.waits = Fourth}},
    {PayAlert_RefreshItemShop, {.message = [](auto& order) { return CountTo(42071, order); }, .values = 3}},
    {PayAlert_AddBagPlaces, {.text = 42059}},
    {PayAlert_SnatchOnSandTable, {.text = 34319}},
    {PayAlert_AddSandTableEnergy,
     {.message = Say(34339, Credit, First, Second),
      .price = [](auto& order, auto& price) { price.canConfirm = order[Second] >= 1; },
      .video = 10}},
    {PayAlert_SupplySpells, {.message = NamesOfSpells, .price = InGold, .alwaysAsks = true}},
    {PayAlert_AttackSandTableBoss, {.text = 34425}},
    {PayAlert_AllianceBuff, {.message = NameOfBuff, .paidWith = Pay_OwnConsortiaWealth}},
    {PayAlert_AddChampionshipEntries, {.message = Say(117039, Credit)}},
    {PayAlert_ReviveChampion, {.text = 117050}},
    {PayAlert_RefreshFate, {.message = Say(117743, Credit)}},
    {E_PayAlertType(60), {.message = Say(117751, Credit), .group = Fates, .privilege = Privilege_Fates}},
    {E_PayAlertType(61), {.message = Say(117752, Second, Third), .privilege = Privilege_Fates}},
    {E_PayAlertType(62), {.privilege = Privilege_Fates}},
    {E_PayAlertType(63), {.text = 122002}},
    {PayAlert_BuySlotMachineCoins, {.message = Say(121003, First)}},
    {PayAlert_ResetSoulArms, {.text = 117736, .offersTick = true}},
    {PayAlert_RecoverResources, {.title = Question, .text = 2103}},
    {PayAlert_RefreshLoveDial, {.message = [](auto& order) { return CountTo(34947, order); }}},
    {PayAlert_BuyNobilityGift, {.text = 34989}},
    {PayAlert_RefreshTalentAgain, {.text = 36517, .offersTick = true}},
    {PayAlert_ResetSoulArmsAgain, {.text = 117783, .offersTick = true}},
    {E_PayAlertType(84), {.message = Say(1674, Third)}},
    {PayAlert_ChangeAllianceHero, {.message = NameOfHero, .paidWith = Pay_ConsortiaWealth}},
    {E_PayAlertType(97), {.privilege = Privilege_Training}},
    {E_PayAlertType(100), {.title = Quickly, .message = Say(40063, Second, Third), .values = 3}},
    {PayAlert_RefreshWishTree, {.title = Question, .text = 1972}},
    {PayAlert_RefreshRedChallenge, {.text = 140008}},
    {PayAlert_GainTargetTask, {.text = 219}},
    {PayAlert_ApplyForPvp,
     {.message = [](auto& order) { return FormatText(GetTextInfo(174112), {GetTextInfo(order[Second])}); }}},
    {PayAlert_RespawnOnTerritory, {.text = 219}},
    {PayAlert_RespawnTerritoryHero, {.text = 101041}},
    {PayAlert_BuyForgeBuilding, {.text = 2805, .paidWith = Pay_Resource, .alwaysAsks = true}},
    {PayAlert_BuyForgeWeapon,
     {.text = 2816, .paidWith = Pay_Resource, .price = FreeOrCounted, .alwaysAsks = true}},
    {PayAlert_ApplyForPowerWar, {.title = Question, .text = 192013}},
    {PayAlert_UpgradePet, {.title = Question, .message = Say(1674, Credit)}},
    {PayAlert_BargainInAlliance, {.message = Say(115035, Credit), .alwaysAsks = true}},
});
