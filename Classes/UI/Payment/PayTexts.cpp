// What the dialog says about payments whose features are still to come. Each row moves to its feature's own payments.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/FormatText.h"
#include "Classes/UI/Payment/PayType.h"

enum E_Value { Credit = -1, First = 0, Second, Third, Fourth };  // the price, or a parameter of the order
enum E_Privilege { Privilege_Talents = 1, Privilege_Fates = 2, Privilege_Training = 3, Privilege_Heroes = 4 };
constexpr int Summon = 46, Fates = 60;  // groups that share a tick
constexpr int Recovery = 1601, Present = 36056, Quickly = 40062;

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

static std::string CountTo(int text, const T_PayOrder& order) {
    return order[Second] ? FormatText("%s(%d/%d)", {GetTextInfo(text), order[First], order[Second]})
                         : GetTextInfo(text);
}

static auto SaySummons(int text) {
    constexpr int Heroes = 3, Sure = 1;  // so many at once, of which so many are good ones
    return [=](const T_PayOrder&) { return FormatText(GetTextInfo(text), {Heroes, Sure}); };
}

static const PayTypes s_texts({
    {E_PayAlertType(14), {.text = 91001}},
    {E_PayAlertType(17), {.message = Say(34020, Credit)}},
    {E_PayAlertType(19), {.text = 34520, .offersTick = true, .privilege = Privilege_Talents}},
    {E_PayAlertType(20), {.title = 34056, .text = 34057}},
    {E_PayAlertType(24), {.title = Present, .text = 36055}},
    {E_PayAlertType(25), {.title = Present, .message = Say(34778, Second)}},
    {E_PayAlertType(26), {.title = Present, .text = 36054}},
    {E_PayAlertType(31), {.title = Quickly, .message = Say(40063, Second, Third), .video = 11}},
    {E_PayAlertType(32), {.title = 40064, .message = Say(40065, First)}},
    {E_PayAlertType(33), {.waits = Fourth}},
    {E_PayAlertType(36), {.message = [](auto& order) { return CountTo(42071, order); }}},
    {E_PayAlertType(37), {.text = 42059}},
    {E_PayAlertType(38), {.text = 34319}},
    {E_PayAlertType(39), {.message = Say(34339, Credit, First, Second), .video = 10}},
    {E_PayAlertType(43), {.text = 34425}},
    {E_PayAlertType(46), {.message = SaySummons(34695), .group = Summon, .privilege = Privilege_Heroes}},
    {E_PayAlertType(47), {.message = SaySummons(34693), .group = Summon, .privilege = Privilege_Heroes}},
    {E_PayAlertType(48), {.text = 34696, .group = Summon, .privilege = Privilege_Heroes}},
    {E_PayAlertType(49), {.text = 34694, .group = Summon, .privilege = Privilege_Heroes}},
    {E_PayAlertType(50), {.text = 34696}},
    {E_PayAlertType(51), {.text = 34694}},
    {E_PayAlertType(57), {.message = Say(117039, Credit)}},
    {E_PayAlertType(58), {.text = 117050}},
    {E_PayAlertType(59), {.message = Say(117743, Credit)}},
    {E_PayAlertType(60), {.message = Say(117751, Credit), .group = Fates, .privilege = Privilege_Fates}},
    {E_PayAlertType(61), {.message = Say(117752, Second, Third), .privilege = Privilege_Fates}},
    {E_PayAlertType(62), {.privilege = Privilege_Fates}},
    {E_PayAlertType(63), {.text = 122002}},
    {E_PayAlertType(64), {.message = Say(121003, First)}},
    {E_PayAlertType(68), {.text = 117736, .offersTick = true}},
    {E_PayAlertType(70), {.title = Recovery, .text = 2103}},
    {E_PayAlertType(71), {.message = [](auto& order) { return CountTo(34947, order); }}},
    {E_PayAlertType(72), {.text = 34989}},
    {E_PayAlertType(76), {.text = 36517, .offersTick = true}},
    {E_PayAlertType(77), {.text = 117783, .offersTick = true}},
    {E_PayAlertType(78), {.message = SaySummons(2012)}},
    {E_PayAlertType(79), {.message = SaySummons(2010)}},
    {E_PayAlertType(80), {.text = 2013}},
    {E_PayAlertType(81), {.text = 2011}},
    {E_PayAlertType(84), {.message = Say(1674, Third)}},
    {E_PayAlertType(86), {.message = Say(1674, First)}},
    {E_PayAlertType(87), {.message = Say(1674, First)}},
    {E_PayAlertType(88), {.message = Say(36539, Second)}},
    {E_PayAlertType(89), {.message = Say(36538, Second)}},
    {E_PayAlertType(90), {.message = Say(36537, Second)}},
    {E_PayAlertType(91), {.message = Say(36536, Second)}},
    {E_PayAlertType(94), {.message = NameOfHero}},
    {E_PayAlertType(97), {.privilege = Privilege_Training}},
    {E_PayAlertType(100), {.title = Quickly, .message = Say(40063, Second, Third)}},
    {E_PayAlertType(102), {.title = Recovery, .text = 1972}},
    {E_PayAlertType(105), {.text = 140008}},
    {E_PayAlertType(107), {.text = 219}},
    {E_PayAlertType(108), {.title = Recovery, .text = 38017}},
    {E_PayAlertType(119), {.text = 219}},
    {E_PayAlertType(120), {.text = 101041}},
    {E_PayAlertType(125), {.text = 2805, .alwaysAsks = true}},
    {E_PayAlertType(126), {.text = 2816, .alwaysAsks = true}},
    {E_PayAlertType(127), {.title = Recovery, .text = 192013}},
    {E_PayAlertType(128), {.title = Recovery, .message = Say(1674, Credit)}},
    {E_PayAlertType(142), {.message = Say(115035, Credit), .alwaysAsks = true}},
});
