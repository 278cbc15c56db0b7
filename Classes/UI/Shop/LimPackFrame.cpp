#include "Classes/UI/Shop/LimPackFrame.h"

#include "Classes/DBC/Phrase.h"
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
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *Tabs = "CanvasMain.ButtomCanvas", *Content = "CanvasMain.CanvasContent";
constexpr int MostTabs = 5;

static const std::vector<Player_TriggerGift::Offer>& offers() { return Player_TriggerGift::m_pThis->GetOffers(); }
static const Player_TriggerGift::Offer* find(int pack) { return Player_TriggerGift::m_pThis->Find(pack); }

static const HomeNotice s_notice{HomeNotice::Pack, [] { return LimPackFrame::m_pThis->CheckToShow(); }};

bool LimPackFrame::CheckToShow() {
    constexpr GameFeatureUIType Packs{1};
    if (offers().empty() || !GameFrame::m_pThis->IsShow()) return false;
    if (DefensiveBattleNewFrame::m_pThis->IsAsking()) return false;  // the player is being asked about a battle
    if (!Player_Power::m_pThis->CheckFeatureUIOpen(Packs, false)) return false;
    const u16 pack = Player_TriggerGift::m_pThis->TakeNewPack();
    if (pack) ShowPack(pack);
    return pack;
}

void LimPackFrame::Show() { ShowPack(IsShow() ? m_pack : 0); }

void LimPackFrame::ShowPack(int pack) {
    m_pack = pack;
    FormBase::Show();
    Refresh();
}

void LimPackFrame::_initUI() {
    _bindTabClick(Tabs, [this](D_Control* tab) {
        m_pack = offers()[size_t(tab->getTag())].pack.giftId;
        Refresh();
    });
}

void LimPackFrame::_initData() { Refresh(); }

void LimPackFrame::Refresh() {
    if (!IsShow()) return;
    if (offers().empty()) {
        ShowMsg(Phrase::HasEnded);
        return Close(true);
    }
    if (!find(m_pack)) m_pack = offers().front().pack.giftId;
    const TriggerGiftInfo& pack = find(m_pack)->pack;
    Get<D_Canvas>(Tabs)->ForEach("Canvas_%d", 1, MostTabs, [&](D_Canvas& tab, int n) {
        const bool isUsed = size_t(n) <= offers().size();
        tab.setVisible(isUsed);
        if (!isUsed) return;
        const TriggerGiftInfo& other = offers()[size_t(n - 1)].pack;
        tab.Text("CanvasTabTitle.Label", other.Name());
        tab.Visible({{"ImageSelected", other.giftId == m_pack}, {"ImageNormal", other.giftId != m_pack}});
    });
    auto& content = *Get<D_Canvas>(Content);
    content.Text("Info", pack.Description());
    const std::vector<TriggerGiftSubInfo> parts = pack.Rows();
    auto* list = content.Get<D_ListBox>("TaskListBox");
    list->Build(int(parts.size()));
    for (size_t i = 0; i < parts.size(); ++i) _fillRow(*list->Data(int(i))->Get<D_Canvas>("ItemCanvas"), parts[i]);
    Update();
}

void LimPackFrame::_fillRow(D_Canvas& row, const TriggerGiftSubInfo& part) {
    constexpr int Progress = 38035;
    const bool isForDeeds = part.payKind == Pack_ForDeeds, isForDiamonds = part.payKind == Pack_ForDiamonds;
    const bool isDone = !isForDeeds || part.progress >= part.target, isTaken = part.bought || part.claimed;
    constexpr size_t Places = 4;
    std::vector<TypeResInfoBig> rewards = part.all();
    rewards.resize(std::min(rewards.size(), Places));
    row.Rewards("Rewards", rewards, {.gap = 8});
    row.Visible({{"Btn", !isTaken && isDone && !isForDeeds},
                 {"BtnClaim", !isTaken && isDone && isForDeeds},
                 {"Flag", !isTaken && !isDone},
                 {"ImgOk", isTaken}});
    row.Image("Btn.Icon", isForDiamonds ? "ui/res/diamond.png" : "ui/res/gem.png");
    row.Text("Btn.Label", "%d", isForDiamonds ? int(part.price) : part.creditPrice);
    row.TextId("BtnClaim.Label", Phrase::Claim);
    row.TextId("Flag.Label", Progress);
    row.Text("Flag.Num", "%d/%d", int(part.progress), int(part.target));
    for (const char* button : {"Btn", "BtnClaim"}) row.Click(button, [this, part] { _buy(part); });
}

void LimPackFrame::Update() {
    constexpr float Long = 10 * 86400;
    const Player_TriggerGift::Offer* offer = IsShow() ? find(m_pack) : nullptr;
    if (!offer) return;
    auto& content = *Get<D_Canvas>(Content);
    content.Visible("Time", offer->time < Long);
    content.Text("Time", FormatTimeLeft(u32(std::ceil(offer->time))));
}

void LimPackFrame::_buy(const TriggerGiftSubInfo& part) {
    constexpr int LimitedPack = 26;  // number of this purchase among those for diamonds
    if (Refuse(!find(m_pack), Phrase::HasEnded)) return;
    if (!Player_Email::m_pThis->ChecktGoodsEmailCount(part.rewardCount, Phrase::NoRoom)) return;
    const int row = part.rowTag, price = int(part.price);
    PayAlertFrame* alert = PayAlertFrame::m_pThis;
    switch (part.payKind) {
        case Pack_ForDeeds:
            return RequestTriggerGiftBuy(m_pack, row);
        case Pack_ForCredit:
            if (GetMainPlayer()->GetCredit() < price) return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
            return alert->DoPay(Pay_Credit, part.creditPrice, PayAlert_BuyLimitedPack, {m_pack, row}, this);
        default:
            alert->DoPay(Pay_Diamond, price, PayAlert_BuyWithDiamonds, {price, LimitedPack, m_pack, row});
    }
}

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
static const PayTypes s_payments({{PayAlert_BuyLimitedPack, {.pay = pay, .showsCaller = true, .back = showPacks}},
                                  {PayAlert_BuyLimitedPackAgain, {.pay = pay, .back = showPacks}}});
