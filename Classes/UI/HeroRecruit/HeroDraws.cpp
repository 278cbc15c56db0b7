/*
 * Works out what a draw costs in each pool, shows that on buttons and in the row of held
 * currencies, and sends the draw once its checks pass. PriceOf is the common source: FillButton
 * displays its result, and the request functions test it with CanPay. Request picks the function
 * for the pool, which checks price, room and time where they apply, and either sends the request
 * through a player module or tells the player what stands in the way. Questions about starlight
 * don't wait for an answer: the draw is dropped, and has to be requested again with the confirmed
 * kind of alert.
 */
#include "Classes/UI/HeroRecruit/HeroDraws.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroHonor.h"
#include "Classes/DBC/StaticDB_Privilege.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Privilege.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Event/Offers/NpActivityFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitExhibitFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ResImage.h"

constexpr u16 FirstItem = 2000;  // currencies from this number on are items

// ---- prices

E_DrawCurrency HeroDraws::ExtractionCurrency() {
    constexpr u16 Things[] = {Draw_Extraction, 181, 226};
    const u8 kind = my<Player_HeroPools>()->GetHeroExtraAtion().consumable;
    // The pool's data selects the currency by index, so 1 gives 181. An index beyond the table
    // gives 0, for which IconsOf has no picture.
    return E_DrawCurrency(kind < std::size(Things) ? Things[kind] : 0);
}

int HeroDraws::HeldOf(E_DrawCurrency currency) {
    if (currency >= FirstItem) return CItemMgr::m_pThis->GetItemNumByID(currency);
    // The pool's own data holds this count. Only the currency in use now is read from there; the
    // other extraction currencies are read as ordinary resources.
    if (currency == ExtractionCurrency()) return int(my<Player_HeroPools>()->GetHeroExtraAtion().held);
    return int(GetResNumByResType(currency, false));
}

const HeroDraws::CurrencyIcons& HeroDraws::IconsOf(E_DrawCurrency currency) {
    static constexpr CurrencyIcons All[] = {
        {Draw_Credit, "icon/Assemble/credit.png", "ui/res/giftbag/type_10.png", "ui/res/cash_cangray.png"},
        {Draw_Honour, "icon/Assemble/Honour.png", "ui/res/giftbag/type_3.png", "ui/res/main/main_honor.png"},
        {Draw_HeroClips, "ui/res/giftbag/type_4.png"},
        {Draw_Reputation, "ui/res/giftbag/type_17.png"},
        {Draw_HeroCoins, "ui/res/hero_money.png", "ui/res/hero_money.png", "ui/res/hero_money.png", 1.5f},
        {Draw_Tickets, "ui/res/heroRecurit/daibi.png", "ui/res/heroRecurit/daibi.png", "ui/res/heroRecurit/daibi.png",
         1.7f},
        {Draw_Extraction, "ui/res/HeroExtract/icon_draw_hero_consume.png"},
        {E_DrawCurrency(181), "ui/res/HeroExtract/icon_draw_hero_consume_2.png"},
        {E_DrawCurrency(226), "ui/res/HeroExtract/icon_draw_hero_consume_3.png"},
    };
    // An unknown currency gets empty paths instead of null pointers. Both tables are static, so
    // the returned reference stays valid.
    static constexpr CurrencyIcons None{{}, ""};
    const auto* found = std::ranges::find(All, currency, &CurrencyIcons::currency);
    return found == std::end(All) ? None : *found;
}

std::string HeroDraws::IconOf(E_DrawCurrency currency) {
    // Diamonds have no entry in the table of IconsOf, so their picture is looked up as a resource.
    return currency == Draw_Diamonds ? GetResIco(ResourceType::Diamonds) : IconsOf(currency).icon;
}

// Sets only the currency and the amount; PriceOf adds the rest. Pools without a price here get
// currency 0 and amount 0.
static DrawPrice priceOfPool(E_HeroFrameRecruitNewTab pool, int heroes) {
    auto* recruit = my<Player_HeroRecruit>();
    switch (pool) {
        case Recruit_Limited:
            return {Draw_HeroCoins, my<Player_HeroPools>()->GetHeroRecruitLimitNeed() * heroes};
        case Recruit_Credit: {
            const int tickets = recruit->GetHeroDrawTickets(heroes);
            // Tickets go first, but they must cover the whole draw. If it takes 10 and the player
            // has 9, the price is in starlight alone; the two are never mixed.
            if (HeroDraws::HeldOf(Draw_Tickets) >= tickets) return {Draw_Tickets, tickets};
            return {Draw_Credit, recruit->GetPrivilegeHeroDrawCash(heroes)};
        }
        case Recruit_Honour: {
            const int honour = recruit->GetHeroDrawHonor();
            // A negative price means that no draw is left. The button then shows the highest
            // price, while requestForHonour reads the raw value and refuses.
            return {Draw_Honour, honour < 0 ? StaticDB::GetHeroDrawMaxHonor() : honour};
        }
        case Recruit_Extraction:
            return {HeroDraws::ExtractionCurrency(), my<Player_HeroPools>()->GetHeroExtraAtion().price * heroes};
        default:
            return {};
    }
}

DrawPrice HeroDraws::PriceOf(E_HeroFrameRecruitNewTab pool, int heroes) {
    DrawPrice price = priceOfPool(pool, heroes);
    price.held = HeldOf(price.currency);
    // The amount stays at the normal price even if the draw is free, so ask isFree or CanPay
    // rather than comparing the amount. Only a single draw can be free.
    price.isFree = pool == Recruit_Credit && heroes == 1 && my<Player_HeroRecruit>()->IsHeroRecruitFree();
    return price;
}

static bool sellsMore(E_HeroFrameRecruitNewTab pool) {
    const bool sellsCoins = my<Player_HeroPools>()->GetHeroACInfo().coinPrice;
    // These are the pools that BuyMore handles, so a change in one belongs in the other. Hero
    // coins without a price are not for sale.
    return pool == Recruit_Infinite || pool == Recruit_Credit || (pool == Recruit_Limited && sellsCoins);
}

void HeroDraws::ShowHeld(D_Canvas& boxes, E_HeroFrameRecruitNewTab pool) {
    constexpr int Boxes = 3;
    // The first currency of each pool is the one that BuyMore offers. The table is built at each
    // call because the extraction currency can change.
    const std::map<E_HeroFrameRecruitNewTab, std::vector<E_DrawCurrency>> currencies{
        {Recruit_Infinite, {Draw_Diamonds, Draw_Reputation}},
        {Recruit_Limited, {Draw_HeroCoins}},
        {Recruit_Credit, {Draw_Credit, Draw_Reputation, Draw_Tickets}},
        {Recruit_Honour, {Draw_Honour}},
        {Recruit_Extraction, {ExtractionCurrency()}}};
    const auto found = currencies.find(pool);
    boxes.ForEach("Resources%d", 1, Boxes, [&](D_Canvas& box, int place) {
        // Honour has one currency, so box 1 is used and boxes 2 and 3 are hidden. A pool that
        // isn't in the table hides all three.
        const bool isUsed = found != currencies.end() && place <= int(found->second.size());
        box.setVisible(isUsed);
        if (!isUsed) return;
        const E_DrawCurrency currency = found->second[place - 1];
        box.Text("Label", "%d", HeldOf(currency));
        if (place == 1) box.Visible("ImageAdd", sellsMore(pool));
        if (auto* icon = box.Get<D_ResImage>("Image"))
            currency >= FirstItem ? icon->SetItemID(currency) : icon->SetResID(currency);
    });
}

void HeroDraws::BuyMore(E_HeroFrameRecruitNewTab pool, BaseFrame* screen) {
    constexpr int Starlight = 1, Diamonds = 2, HeroCoins = 21;
    const MSG_RESP_HEROAC_INFO& limited = my<Player_HeroPools>()->GetHeroACInfo();
    if (pool == Recruit_Infinite) my<Player_GiftTask>()->DoRequestGiftTaskInfo(Diamonds);
    if (pool == Recruit_Limited)
        PayAlertFrame::m_pThis->DoPay(Pay_Diamond, limited.coinPrice, PayAlert_BuyHeroCoins,
                                      {limited.coinPrice, HeroCoins, -1, -1}, screen, true);
    if (pool == Recruit_Credit)
        my<Player_GiftTask>()->HasGiftActivity() ? NpActivityFrame::m_pThis->Show(1)
                                                 : my<Player_GiftTask>()->DoRequestGiftTaskInfo(Starlight);
}

// Empty: the button keeps the layout's picture.
static std::string groundOf(E_HeroFrameRecruitNewTab pool, int heroes, bool drawsAgain) {
    const bool isLimited = pool == Recruit_Limited && drawsAgain;
    if (isLimited && heroes > 1) return "ui/res/btn/btn_nor.png";
    // The condition covers both comparisons: one more hero for coins and a single draw for
    // starlight are blue. Ten for starlight gets the empty string.
    return isLimited || (pool == Recruit_Credit && heroes == 1) ? "ui/res/btn/btn_blue.png" : "";
}

void HeroDraws::FillButton(D_Canvas& button, E_HeroFrameRecruitNewTab pool, int heroes, bool drawsAgain) {
    constexpr int Heroes = 2470;
    const DrawPrice price = PriceOf(pool, heroes);
    const int free = my<Player_HeroRecruit>()->GetFreeHeroCount();
    const std::string picture = groundOf(pool, heroes, drawsAgain);
    button.setVisible(true);
    button.SetTouchEnable(true);
    // Layouts name the ground differently, so each name is tried and a missing one is skipped.
    for (const char* ground : {"IconImage", "Image"})
        if (!picture.empty() && button.GetControl(ground)) button.Image(ground, picture);
    ShowPrivilege(button, pool == Recruit_Credit);
    // Has to follow ShowPrivilege, which hides the picture while privileges are closed. The grey
    // that it sets remains.
    if (pool == Recruit_Credit && !drawsAgain) button.Visible("PrivilegeImg");  // the halls advertise it
    Caption(button, FormatText(GetTextInfo(Heroes), {heroes}));
    SetPrice(button, drawsAgain ? IconsOf(price.currency).held : IconOf(price.currency), price.amount, price.held);
    // A button without this label can't show a free draw and keeps its price.
    if (!button.GetControl("LabelFree")) return;
    // Price and free label exclude each other. With 3 free heroes the label ends in "X3"; with one
    // it has no number.
    button.Visible({{"CanvasRes", !price.isFree}, {"LabelFree", price.isFree}});
    button.Text("LabelFree",
                free > 1 ? FormatText("%s X%d", {GetTextInfo(Phrase::Free), free}) : GetTextInfo(Phrase::Free));
}

// The parts of a button lie in a canvas of their own, which a free draw hides, or on the button itself.
void HeroDraws::Caption(D_Canvas& button, const std::string& text) {
    // The first label found takes the text and the rest are left alone, so the order matters.
    for (const char* label : {"CanvasRes.LabelTip", "LabelTip", "Label"})
        if (button.GetControl(label)) return button.Text(label, text);
}

void HeroDraws::ShowPrivilege(D_Canvas& cell, bool applies) {
    auto* privileges = my<Player_Privilege>();
    // Two different questions: whether privileges are open at all decides if the picture shows,
    // and the one for hero prices decides if it is grey.
    cell.Visible("PrivilegeImg", applies && privileges->ChkPrivilegeIsOpen());
    cell.Grey("PrivilegeImg", !privileges->ChkPrivilegeOpen(Privilege_HeroPrice));
}

void HeroDraws::LightPrivilege(D_Canvas& tab) {
    // Only ever sets the lit picture; without the privilege the tab keeps what it has.
    if (my<Player_Privilege>()->ChkPrivilegeOpen(Privilege_HeroPrice))
        tab.Image("PrivilegeImg", "ui/res/frame/frame_220_102.png");
}

void HeroDraws::SetPrice(D_Canvas& button, const std::string& icon, i64 price, i64 held) {
    const bool isApart = button.GetControl("CanvasRes");
    button.Image(isApart ? "CanvasRes.ImageIcon" : "ImgIcon", icon);
    button.Price(isApart ? "CanvasRes.LabelCount" : "LabelIcon", price, held);
    // The row is centred last, since its width depends on the number just written. It is left
    // alone if it also contains the caption.
    if (isApart && !button.GetControl("CanvasRes.LabelTip")) CentreRow(button.Get<D_Canvas>("CanvasRes"), 4);
}

// ---- room

bool HeroDraws::CheckHeroGridNum(bool asCards, int heroes, const HeroCards& cards, BaseFrame* screen) {
    if (asCards)
        return cards.empty() ? !CItemMgr::m_pThis->CheckHeroPropsIsFull(-1, heroes, screen)
                             : !CItemMgr::m_pThis->CheckLimitHeroPropsIsFull(heroes, cards, screen);
    return !CItemMgr::m_pThis->judgeHeroIsFull(heroes, screen);
}

template <class Info>
static HeroDraws::HeroCards cardsOf(const Info& info, int heroes) {
    HeroDraws::HeroCards cards;
    for (const PoolReward& reward : info.rewards())
        if (reward.id) cards.emplace_back(reward.id, heroes);
    return cards;
}

bool HeroDraws::HasRoom(E_HeroFrameRecruitNewTab pool, int heroes, BaseFrame* screen) {
    HeroCards cards;
    // Only these two pools list their heroes. For the others the cards stay empty, which stands
    // for any hero.
    if (pool == Recruit_Limited) cards = cardsOf(my<Player_HeroPools>()->GetHeroACInfo(), heroes);
    if (pool == Recruit_Extraction) cards = cardsOf(my<Player_HeroPools>()->GetHeroExtraAtion(), heroes);
    return CheckHeroGridNum(g_ScreenMarks.heroMethod, heroes, cards, screen);
}

// ---- draws

// Questions before draws, by whether the heroes come as heroes or as cards.
struct SummonAlerts {
    E_PayAlertType usual, whenFull;  // whenFull: the player has no room for the reputation that each draw brings
};
// heroMethod is the index into both tables: 0 for heroes, 1 for cards. Keep this order.
constexpr SummonAlerts One[] = {{PayAlert_Summon, PayAlert_SummonFull}, {PayAlert_SummonCard, PayAlert_SummonCardFull}};
constexpr SummonAlerts Ten[] = {{PayAlert_SummonTen, PayAlert_SummonTenFull},
                                {PayAlert_SummonTenCards, PayAlert_SummonTenCardsFull}};

static bool ask(E_PayAlertType alert, int credit, BaseFrame* screen) {
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, credit, alert, {credit}, screen, true);
    // The answer comes later, so for now nothing is requested. Callers return this value directly.
    return false;
}

static bool isConfirmed(int heroes, int credit, BaseFrame* screen, const HeroDraws::Confirmed& confirmed) {
    const size_t form = g_ScreenMarks.heroMethod;
    // Other values of heroMethod have no alerts, and the draw goes on without a question.
    if (form >= std::size(One)) return true;
    const SummonAlerts& alerts = (heroes == 1 ? One : Ten)[form];
    // The warning about full reputation comes before the usual question and doesn't replace it:
    // while reputation is full, both kinds have to be in confirmed.
    if (IsPlayerResFull(Draw_Reputation, 0) && !confirmed.contains(alerts.whenFull))
        return ask(alerts.whenFull, credit, screen);
    return confirmed.contains(alerts.usual) || ask(alerts.usual, credit, screen);
}

static bool requestForCredit(int heroes, BaseFrame* screen, const HeroDraws::Confirmed& confirmed) {
    auto* recruit = my<Player_HeroRecruit>();
    const DrawPrice price = HeroDraws::PriceOf(Recruit_Credit, heroes);
    // Tickets are chosen as the price only when there are enough, so an unpayable amount here is
    // in starlight, as the dialog expects.
    if (!price.CanPay()) return ask(heroes == 1 ? PayAlert_Summon : PayAlert_SummonTen, price.amount, screen);
    // A free draw can bring several heroes at once, so room is needed for that number and not for
    // the one on the button.
    if (!HeroDraws::HasRoom(Recruit_Credit, price.isFree ? recruit->GetFreeHeroCount() : heroes, screen)) return false;
    // Free draws and draws for tickets cost no starlight and skip the question.
    const bool costsCredit = !price.isFree && price.currency == Draw_Credit;
    if (costsCredit && !isConfirmed(heroes, price.amount, screen, confirmed)) return false;
    recruit->CreateHeroByCredit(u8(heroes));
    return true;
}

// True if the screen shows the last draw's heroes, with buttons for the next one.
static bool isBesideHeroes(const BaseFrame* screen) {
    const HeroRecruitFrame* older = HeroRecruitFrame::m_pThis.Shown();  // shows them itself
    return screen == HeroRecruitExhibitFrame::m_pThis.existing() || (older && screen == older && older->ShowsHeroes());
}

// In the halls, who has too little honour is offered more.
static bool requestForHonour(BaseFrame* screen) {
    constexpr int TooLittleHonour = 91004;
    const bool drawsAgain = isBesideHeroes(screen);
    // In the halls room is checked first, beside the heroes last. HasRoom can speak to the player,
    // so this order decides which obstacle is reported when there are several.
    if (!drawsAgain && !HeroDraws::HasRoom(Recruit_Honour, 1, screen)) return false;
    const int price = my<Player_HeroRecruit>()->GetHeroDrawHonor();
    // Has to come before the comparison below, which any amount of honour would pass against a
    // negative price.
    if (Refuse(price < 0, Phrase::NoneLeft)) return false;
    if (GetMainPlayer()->GetHonorPoint() < price) {
        // The message appears only if nothing could be offered. Beside the heroes there is no
        // offer, just the message.
        if (drawsAgain || !Player_Res::AlertSupplyWithItem({{Draw_Honour, price}}, screen)) ShowMsg(TooLittleHonour);
        return false;
    }
    if (drawsAgain && !HeroDraws::HasRoom(Recruit_Honour, 1, screen)) return false;
    my<Player_HeroRecruit>()->CreateHeroByHonor(1);
    return true;
}

// For pools that are open for a limited time.
static bool canDraw(E_HeroFrameRecruitNewTab pool, int heroes, float time, BaseFrame* screen) {
    constexpr int NoCoins = 34974;
    if (Refuse(time <= 0, Phrase::HasEnded)) return false;
    const bool looksForRoomFirst = pool == Recruit_Limited && isBesideHeroes(screen);
    if (looksForRoomFirst && !HeroDraws::HasRoom(pool, heroes, screen)) return false;
    const DrawPrice price = HeroDraws::PriceOf(pool, heroes);
    // If room was already checked above, it isn't asked for again, so the player isn't told twice.
    if (price.CanPay()) return looksForRoomFirst || HeroDraws::HasRoom(pool, heroes, screen);
    ShowMsg(pool == Recruit_Limited ? NoCoins : Phrase::SomethingIsMissing);
    return false;
}

static bool requestForCoins(int heroes, BaseFrame* screen) {
    auto* pools = my<Player_HeroPools>();
    if (!canDraw(Recruit_Limited, heroes, pools->GetHeroLimitTime(), screen)) return false;
    // This request takes the total price, not the number of heroes: at 2 coins each, ten heroes
    // send 20. requestExtraction sends the number.
    pools->CreateHeroByHeroLimit(HeroDraws::PriceOf(Recruit_Limited, heroes).amount);
    return true;
}

static bool requestExtraction(int heroes, BaseFrame* screen) {
    auto* pools = my<Player_HeroPools>();
    if (!canDraw(Recruit_Extraction, heroes, pools->GetHeroExtraTime(), screen)) return false;
    pools->RequestHeroExtraAtionGetByType(heroes);
    return true;
}

bool HeroDraws::Request(E_HeroFrameRecruitNewTab pool, int heroes, BaseFrame* screen, const Confirmed& confirmed) {
    // While a draw is still running, a second press is dropped, so that it can't request and pay
    // twice.
    if (my<Player_HeroRecruit>()->IsRecruiting()) return false;
    switch (pool) {
        case Recruit_Limited:
            return requestForCoins(heroes, screen);
        case Recruit_Credit:
            return requestForCredit(heroes, screen, confirmed);
        case Recruit_Honour:
            // Honour calls one hero at a time, so the number is ignored here.
            return requestForHonour(screen);
        case Recruit_Extraction:
            return requestExtraction(heroes, screen);
        default:
            return false;
    }
}
