/*
 * Shows the packs on offer as tabs, with the chosen pack's parts as rows to buy or claim, and
 * opens by itself when a new pack turns up. The choice is kept as a pack id in m_pack, and Refresh
 * checks it against the current offers before drawing anything. A row's button leads to _buy,
 * which sends a request directly or goes through the payment alert. The alert comes back through
 * the handlers registered at the end, which look the pack up again.
 */
#include "Classes/UI/Shop/LimPackFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/Logic/Payment/Player_TriggerGift.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/CityDefence/DefensiveBattleNewFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/PrizePicture.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *Tabs = "CanvasMain.ButtomCanvas", *Content = "CanvasMain.CanvasContent";
// Offers after the fifth have no tab and can't be chosen until they move up.
constexpr int MostTabs = 5;

static const std::vector<Player_TriggerGift::Offer>& offers() { return Player_TriggerGift::m_pThis->GetOffers(); }
static const Player_TriggerGift::Offer* find(int pack) { return Player_TriggerGift::m_pThis->Find(pack); }

static const HomeNotice s_notice{HomeNotice::Pack, [] { return LimPackFrame::m_pThis->CheckToShow(); }};

bool LimPackFrame::CheckToShow() {
    if (offers().empty() || !GameFrame::m_pThis->IsShow()) return false;
    if (DefensiveBattleNewFrame::m_pThis->IsAsking()) return false;  // the player is being asked about a battle
    if (!Player_Power::m_pThis->CheckFeatureUIOpen(Entry_LimPack, false)) return false;
    // Taken only after the checks above have passed, so a new pack isn't used up while the window
    // can't open.
    const u16 pack = Player_TriggerGift::m_pThis->TakeNewPack();
    if (pack) ShowPack(pack);
    return pack;
}

// An open window keeps its pack. Otherwise 0 matches no offer, and Refresh falls back to the first
// one.
void LimPackFrame::Show() { ShowPack(IsShow() ? m_pack : 0); }

void LimPackFrame::ShowPack(int pack) {
    // Set before the form opens, because _initData also calls Refresh, which reads it.
    m_pack = pack;
    FormBase::Show(true);
    Refresh();
}

void LimPackFrame::_initUI() {
    WriteTexts(*this, {{"#TimeLabel", 34941}});
    Get<D_Canvas>(Tabs)->ForEach("Canvas_%d", 1, MostTabs, [this](D_Canvas& tab, int n) {
        tab.OnClick([this, n](D_Control*) {
            // Looked up at the click, not when the handler is set, so that the tab follows the
            // current offers.
            m_pack = offers()[size_t(n - 1)].pack.giftId;
            Refresh();
        });
    });
    auto& content = *Get<D_Canvas>(Content);
    content.Click("Info", [&] { content.Visible("CanvasPop", !content.Get("CanvasPop")->isVisible()); });
    Click(
        "CanvasMain", [&] { content.Visible("CanvasPop", false); }, Audio_None);
}

void LimPackFrame::_initData() {
    SetTitle(GetTextInfo(47028));
    Refresh();
}

void LimPackFrame::ClearItem() {
    if (IsShow()) m_pack = 0;
}

void LimPackFrame::Refresh() {
    if (!IsShow()) return;
    if (offers().empty()) {
        ShowMsg(Phrase::HasEnded);
        return Close(true);
    }
    const auto end = offers().begin() + std::min<i64>(MostTabs, i64(offers().size()));
    // A choice that is 0, has ended or has no tab gives way to the first offer, so the lookup
    // below asks for a pack that is on offer. The offers can't be empty here, as that case has
    // closed the window above.
    if (std::none_of(offers().begin(), end, [this](const auto& offer) { return offer.pack.giftId == m_pack; }))
        m_pack = offers().front().pack.giftId;
    const TriggerGiftInfo& pack = find(m_pack)->pack;
    Get<D_Canvas>(Tabs)->ForEach("Canvas_%d", 1, MostTabs, [&](D_Canvas& tab, int n) {
        const bool isUsed = size_t(n) <= offers().size();
        tab.setVisible(isUsed);
        if (!isUsed) return;
        const TriggerGiftInfo& other = offers()[size_t(n - 1)].pack;
        tab.Text("Label", other.Name());
        tab.Visible("Img", other.giftId == m_pack);
    });
    auto& content = *Get<D_Canvas>(Content);
    content.Visible("CanvasPop", false);
    content.Text("CanvasPop.Label", pack.Description());
    const std::vector<TriggerGiftSubInfo> parts = pack.Rows();
    auto* list = content.Get<D_ListBox>("TaskListBox");
    list->Build(int(parts.size()));
    for (size_t i = 0; i < parts.size(); ++i) _fillRow(*list->Data(int(i))->Get<D_Canvas>("ItemCanvas"), parts[i]);
    // Fills in the time left at once, since it depends on the chosen pack.
    Update();
}

void LimPackFrame::_fillRow(D_Canvas& row, const TriggerGiftSubInfo& part) {
    constexpr size_t Places = 4;
    std::vector<TypeResInfoBig> rewards = part.all();
    // A row has four places, so further rewards aren't drawn.
    rewards.resize(std::min(rewards.size(), Places));
    row.Rewards("Item_%d", rewards);
    UnframeRewards(row);
    const auto kind = part.payKind;
    row.Visible(
        {{"Btn", kind == Pack_ForDiamonds}, {"Btn_1", kind == Pack_ForCredit}, {"Btn_2", kind == Pack_ForDeeds}});
    if (kind == Pack_ForDeeds) return _fillDeeds(*row.Get<D_Canvas>("Btn_2"), part);
    const bool isForDiamonds = kind == Pack_ForDiamonds;
    // Both purchase buttons work alike, but their layouts name the children differently; the names
    // are chosen here so that the code below serves both.
    auto& button = *row.Get<D_Canvas>(isForDiamonds ? "Btn" : "Btn_1");
    const char *bought = isForDiamonds ? "Text" : "Label1", *currency = isForDiamonds ? "Icon" : "Image";
    button.HideLeftovers({"Lock", "PcIdCash"});
    button.Visible({{"Label", !part.bought}, {currency, !part.bought}, {bought, part.bought}});
    button.Text("Label", "%d", isForDiamonds ? int(part.price) : part.creditPrice);
    button.TextId(bought, Phrase::AlreadyYours);
    button.Grey("Bkg", part.bought);
    button.SetTouchEnable(!part.bought);
    // The part is captured by value, because the list it comes from is local to Refresh and gone
    // by the time of the click. The button stays silent since _buy plays the sound.
    button.OnClick([this, part](D_Control*) { _buy(part); }, Audio_None);
}

void LimPackFrame::_fillDeeds(D_Canvas& place, const TriggerGiftSubInfo& part) {
    constexpr int Progress = 38035;
    const bool isDone = part.progress >= part.target;
    // Exactly one of the three shows: 3 of 5 gives the progress flag, 5 of 5 the claim button, and
    // 5 of 5 already claimed the tick.
    place.Visible({{"Flag", !isDone}, {"Btn", isDone && !part.claimed}, {"ImgOk", isDone && part.claimed}});
    place.TextId("Flag.Label", Progress);
    place.Text("Flag.Num", "%d/%d", int(part.progress), int(part.target));
    place.TextId("Btn.Label", Phrase::Claim);
    place.Click(
        "Btn", [this, part] { _buy(part); }, Audio_None);
}

void LimPackFrame::Update() {
    constexpr float Day = 86400, Long = 10 * Day;
    const Player_TriggerGift::Offer* offer = IsShow() ? find(m_pack) : nullptr;
    if (!offer) return;
    auto& content = *Get<D_Canvas>(Content);
    // With ten days or more left, no time is shown.
    content.Visible("Time", offer->time < Long);
    // Rounded up, so 0.4 seconds still reads as 1 and not as 0.
    content.Text("Time",
                 FormateTime(u32(std::ceil(offer->time)), offer->time < Day ? Time_Seconds : Time_Minutes, true));
}

void LimPackFrame::_buy(const TriggerGiftSubInfo& part) {
    constexpr int LimitedPack = 26;  // number of this purchase among those for diamonds
    Get<D_Canvas>(Content)->Visible("CanvasPop", false);
    // The pack may have ended since the row was drawn.
    if (Refuse(!find(m_pack), Phrase::HasEnded)) return;
    if (!Player_Email::m_pThis->ChecktGoodsEmailCount(part.rewardCount, Phrase::NoRoom)) return;
    const int row = part.rowTag, price = int(part.price);
    if (part.payKind == Pack_ForCredit && GetMainPlayer()->GetCredit() < price)
        return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
    // Played only here, once the checks have passed, so a refused click makes no click sound.
    PlayClickSound();
    PayAlertFrame* alert = PayAlertFrame::m_pThis;
    switch (part.payKind) {
        case Pack_ForDeeds:
            return RequestTriggerGiftBuy(m_pack, row);
        case Pack_ForCredit:
            // The pack and the row are the order's numbers 0 and 1, which pay and showPacks read
            // back in that order.
            return alert->DoPay(Pay_Credit, part.creditPrice, PayAlert_BuyLimitedPack, {m_pack, row}, this);
        default:
            alert->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds, {price, LimitedPack, m_pack, row});
    }
}

// Time passes while the alert is open, so the pack is looked up again before the request goes out.
static void pay(const T_PayOrder& order) {
    if (!Refuse(!find(order[0]), Phrase::HasEnded)) RequestTriggerGiftBuy(order[0], order[1]);
}
// If the pack has ended meanwhile, the other packs are shown.
static void showPacks(const T_PayOrder& order) {
    if (Refuse(offers().empty(), Phrase::HasEnded)) return;
    if (!find(order[0]))
        LimPackFrame::m_pThis->Show(false);
    else if (order.caller)
        order.caller->ShowFrame();
}
// Both kinds of alert share the same handlers; just the first also shows its caller.
static const PayTypes s_payments({{PayAlert_BuyLimitedPack, {.pay = pay, .showsCaller = true, .back = showPacks}},
                                  {PayAlert_BuyLimitedPackAgain, {.pay = pay, .back = showPacks}}});
