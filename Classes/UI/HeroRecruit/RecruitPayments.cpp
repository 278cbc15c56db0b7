// The purchases of the recruitment screens, and the texts of their dialogs.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Hero/Player_HeroChips.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Player/Player_Privilege.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/UI/HeroRecruit/HeroRecruitExhibitFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "Classes/UI/Payment/PayType.h"

constexpr int Summon = PayAlert_Summon;  // all draws share this tick
// Ids of texts: Question is the title of the gift dialog, ThisCosts the message of the plain
// lottery draws.
constexpr int Question = 1601, ThisCosts = 1674;

// A free draw brings more for owners of the season pass.
static T_PayType::Message SaySummons(int text) {
    // The table is built once, but this closure runs when the text is wanted. So the pass and the
    // free draw are looked up at that moment.
    return [=](const T_PayOrder&) {
        const bool brings =
            Player_GameSystem::m_pThis->IsBattlePassVIP() && my<Player_HeroRecruit>()->IsHeroRecruitFree();
        // A pass owner with a free draw reads 9 and 3 in the text. If either condition fails, the
        // numbers are 3 and 1.
        return brings ? FormatText(GetTextInfo(text), {9, 3}) : FormatText(GetTextInfo(text), {3, 1});
    };
}

// A draw that wasn't asked about leads back to the hall, unless the new heroes are still shown.
static auto Draw(E_ConfirmedDraw draw) {
    // draw is captured by value, since the table keeps the closure after this call has returned.
    return [=](const T_PayOrder& order) {
        HeroRecruitNewFrame::m_pThis->CreateHeroByCredit(draw);
        // An order with a credit of 1 or more opens nothing here. Below 1 the hall opens, but only
        // if both the exhibit and the recruit frame are hidden.
        if (order.credit < 1 && !HeroRecruitExhibitFrame::m_pThis.Shown() && !HeroRecruitFrame::m_pThis.Shown())
            HeroRecruitNewFrame::m_pThis->Show(Recruit_Credit);
    };
}

// Draws whatever the order holds and doesn't lead back to the hall. Afterwards it marks the alert
// as confirmed.
static auto DrawWhenFull(E_ConfirmedDraw draw, E_PayAlertType alert) {
    return [=](const T_PayOrder&) {
        HeroRecruitNewFrame::m_pThis->CreateHeroByCredit(draw);
        // The alert must be the key of the table entry that uses this handler, or the confirmation
        // would count for another dialog.
        HeroRecruitNewFrame::m_pThis->SetConfirmed(alert);
    };
}

// Joins both behaviours: the draw with Draw's way back to the hall, then the confirmation that
// DrawWhenFull records.
static auto drawLottery(E_ConfirmedDraw draw, E_PayAlertType alert) {
    return [=](const T_PayOrder& order) {
        // Draw only builds a handler, so the second pair of brackets is needed to run it with this
        // order.
        Draw(draw)(order);
        HeroRecruitNewFrame::m_pThis->SetConfirmed(alert);
    };
}

// The order holds the price, then what is bought.
static void buyForDiamonds(const T_PayOrder& order) {
    // The order {300, 22, 7, -1} requires 300 diamonds, then requests type 22 with the arguments 7
    // and -1. The price serves the test alone and isn't sent. If HasDiamonds is false, no request
    // goes out.
    if (HasDiamonds(order[0])) RespCrystalDiamondBuy(E_CrystalDiamondType(order[1]), order[2], order[3]);
}

static void buyCoins(const T_PayOrder& order) {
    constexpr E_CrystalDiamondType HeroCoins{21};
    // The kind of purchase is fixed, so the order needs to hold just the price, and both further
    // arguments are -1.
    if (HasDiamonds(order[0])) RespCrystalDiamondBuy(HeroCoins, -1, -1);
}

static std::string sayCoins(const T_PayOrder&) {
    constexpr int Get = 36513;
    // The number of coins is read when the message is made, so it follows the current pool info.
    return FormatText(GetTextInfo(Get), {my<Player_HeroPools>()->GetHeroACInfo().coinCount});
}

// Maps each alert type to the wording and the action of its dialog. The designated initialisers
// must keep the order in which T_PayType declares its members. The Full entries record a
// confirmation, while the Bonus entries use the plain Draw and record none. What order[0] means
// depends on the entry: for BuyWithDiamonds it is the price, for BuyInfiniteGift the pool's id,
// because buyGift hands the price over separately.
static const PayTypes s_payments({
    {PayAlert_Summon,
     {.message = SaySummons(34695),
      .tick = Summon,
      .privilege = Privilege_HeroPrice,
      .pay = Draw(Confirmed_One),
      .showsCaller = true}},
    {PayAlert_SummonCard,
     {.message = SaySummons(34693),
      .tick = Summon,
      .privilege = Privilege_HeroPrice,
      .pay = Draw(Confirmed_OneCard),
      .showsCaller = true}},
    {PayAlert_SummonTen,
     {.text = 34696,
      .tick = Summon,
      .privilege = Privilege_HeroPrice,
      .pay = Draw(Confirmed_Ten),
      .showsCaller = true}},
    {PayAlert_SummonTenCards,
     {.text = 34694, .tick = Summon, .privilege = Privilege_HeroPrice, .pay = Draw(Confirmed_TenCards)}},
    {PayAlert_SummonForHonour, {.text = 34696, .pay = Draw(Confirmed_Honour), .showsCaller = true}},
    {PayAlert_SummonCardForHonour, {.text = 34694, .pay = Draw(Confirmed_HonourCard), .showsCaller = true}},
    {PayAlert_SummonFull,
     {.message = SaySummons(2012), .pay = DrawWhenFull(Confirmed_One, PayAlert_SummonFull), .showsCaller = true}},
    {PayAlert_SummonCardFull,
     {.message = SaySummons(2010),
      .pay = DrawWhenFull(Confirmed_OneCard, PayAlert_SummonCardFull),
      .showsCaller = true}},
    {PayAlert_SummonTenFull,
     {.text = 2013, .pay = DrawWhenFull(Confirmed_Ten, PayAlert_SummonTenFull), .showsCaller = true}},
    {PayAlert_SummonTenCardsFull,
     {.text = 2011, .pay = DrawWhenFull(Confirmed_TenCards, PayAlert_SummonTenCardsFull), .showsCaller = true}},
    {PayAlert_SummonLottery,
     {.message = SayOfOrder(ThisCosts, 0), .pay = Draw(Confirmed_Lottery), .showsCaller = true}},
    {PayAlert_SummonLotteryCards,
     {.message = SayOfOrder(ThisCosts, 0), .pay = Draw(Confirmed_LotteryCards), .showsCaller = true}},
    {PayAlert_SummonLotteryFull,
     {.message = SayOfOrder(36539, 1),
      .pay = drawLottery(Confirmed_Lottery, PayAlert_SummonLotteryFull),
      .showsCaller = true}},
    {PayAlert_SummonLotteryCardsFull,
     {.message = SayOfOrder(36538, 1),
      .pay = drawLottery(Confirmed_LotteryCards, PayAlert_SummonLotteryCardsFull),
      .showsCaller = true}},
    {PayAlert_SummonLotteryBonus,
     {.message = SayOfOrder(36537, 1), .pay = Draw(Confirmed_Lottery), .showsCaller = true}},
    {PayAlert_SummonLotteryCardsBonus,
     {.message = SayOfOrder(36536, 1), .pay = Draw(Confirmed_LotteryCards), .showsCaller = true}},
    {PayAlert_BuyHeroCoins, {.message = sayCoins, .pay = buyCoins}},
    {PayAlert_BuyWithDiamonds, {.pay = buyForDiamonds}},
    {PayAlert_BuyInfiniteGift,
     {.title = Question,
      .text = 38017,
      .pay = [](auto& order) { RequestHeroInfiniteGemgifBuy(order[0]); },
      .showsCaller = true}},
    {PayAlert_HeroForClips,
     {.title = Phrase::Exchange,
      .text = 34057,
      .paidWith = Pay_HeroClip,
      .pay = [](auto& order) { my<Player_HeroChips>()->CreateHeroByHeroClip(order[0]); },
      .showsCaller = true}},
});
