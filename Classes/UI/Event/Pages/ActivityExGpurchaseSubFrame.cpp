/*
 * Sells packs for diamonds and hands out bonuses as the number of buyers passes each tier. The
 * list holds places in the info record, and drawing a cell also draws its row of tiers. A purchase
 * goes through the payment dialog and a claim goes straight to the server; both answers carry the
 * pack's new record, which replaces the old one before the list is refreshed. Packs are matched by
 * id when an answer comes, since a place says nothing about which pack was meant.
 */
#include "Classes/UI/Event/Pages/ActivityExGpurchaseSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Activity.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/EventReward.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/PartAt.h"

static const ActivityExBaseSubFrame::For s_page(180, ActivityExGpurchaseSubFrame::m_pThis);

void ActivityExGpurchaseSubFrame::_initUI() {
    m_packs.Bind(this, "CanvasMain.ListBox", &ActivityExGpurchaseSubFrame::_fill);
}

void ActivityExGpurchaseSubFrame::_draw() {
    _tint(*this, {"CanvasMain.Image"}, _theme().Pic1);
    ScrollText("CanvasMain.LabelContent", m_texts.text());
    _bindPlaces(m_packs, std::min<size_t>(m_info.count, m_info.packs.size()));
}

// ---- a pack

std::string ActivityExGpurchaseSubFrame::_nameOf(int pack) const {
    // A pack without a text entry gets an empty name.
    for (const GPurchaseName name : m_texts.names())
        if (name.pack == pack) return name.Name();
    return "";
}

// The pointer leads into the info record itself, so writing through it changes what the list
// draws. It should not be kept, since a new record may put another pack in that place.
GPurchaseInfo* ActivityExGpurchaseSubFrame::_find(int id) {
    for (size_t place = 0; place < std::min<size_t>(m_info.count, m_info.packs.size()); ++place)
        if (m_info.packs[place].id == id) return &m_info.packs[place];
    return nullptr;
}

void ActivityExGpurchaseSubFrame::_fill(D_Canvas& cell, int place) {
    const GPurchaseInfo& pack = m_info.packs[size_t(place)];
    constexpr int Buyers = 2861;
    // The highest tier is searched for, so the tiers need not be sorted.
    u32 most = 0;
    for (size_t tier = 0; tier < pack.Tiers(); ++tier) most = std::max<u32>(most, pack.tiers[tier].buyers);
    cell.Text("LabelName", _nameOf(pack.id));
    cell.Rewards("A%d", FirstRewards(pack.rewards, pack.rewardCount));
    // Ends at the first number for which the cell has no canvas, so the layout sets how many
    // rewards are handled.
    for (int n = 1; auto* item = dynamic_cast<D_Canvas*>(cell.GetControl(FormatText("A%d", {n}))); ++n) {
        if (D_Control* mark = item->GetControl("A")) mark->setVisible(pack.isBought);
        if (item->isVisible()) ItemIn(*item).SetClickEnabled(!pack.isBought);
    }
    // With a highest tier of 100, 130 buyers read "100+" and 60 read "60". The test for zero keeps
    // a pack without tiers from showing "0+".
    const bool isMost = most && pack.buyers >= most;
    cell.Text("LabelNum", isMost ? std::to_string(most) + "+" : std::to_string(pack.buyers));
    cell.Get<D_PropertyCanvas>("p")->SetPropertyIconTip("ui/res/ConsortiaNew/member.png", Buyers);
    cell.Visible({{"Button.T", pack.isBought == 1}, {"Button.Canvas", !pack.isBought}});
    cell.Enable("Button", !pack.isBought);
    cell.Price("Button.Canvas.Num", pack.diamonds, GetMainPlayer()->GetDiamond());
    CentreRow(cell.Get<D_Canvas>("Button.Canvas"), 0);
    cell.Click("Button", [this, place] { _buy(place); });
    _drawTiers(cell, pack);
}

// The tiers stand at equal distances, and the bar ends where the last tier that is reached begins.
void ActivityExGpurchaseSubFrame::_drawTiers(D_Canvas& cell, const GPurchaseInfo& pack) {
    constexpr u16 Glow = 757;
    auto* bar = cell.Get<D_ProgressEx>("Pro");
    auto& tiers = *cell.Get<D_Canvas>("B");
    // Cells are reused, so markers are only ever added, as copies of the first, and those beyond
    // this pack's tiers are hidden below. The layout must bring at least one marker to copy.
    for (size_t tier = tiers.GetControls().size(); tier < pack.Tiers(); ++tier)
        tiers.Append(PartAt(&tiers, 0)->Clone(), FormatText("B%d", {int(tier) + 1}));
    int reached = 0;
    for (size_t tier = 0; tier < tiers.GetControls().size(); ++tier) {
        auto& marker = *PartAt<D_Canvas>(&tiers, tier);
        marker.setVisible(tier < pack.Tiers());
        // Leaving here also keeps a pack without tiers from reaching the division by their number.
        if (!marker.isVisible()) continue;
        const GPurchaseTier& info = pack.tiers[tier];
        const bool isReached = pack.IsReached(tier), isClaimable = pack.IsClaimable(tier);
        // On a bar 600 wide with three tiers the steps end at 200, 400 and 600. A marker 40 wide
        // is centred on its step, so with the bar at 0 they begin at 180, 380 and 580, and two
        // reached tiers fill the bar to 380.
        const int end = bar->_width() / int(pack.Tiers()) * int(tier + 1);
        const int begin = int(bar->getPositionX()) + end - marker._width() / 2;
        marker.setPositionX(float(begin));
        D_ItemNewCanvas& bonus = ItemIn(*marker.Get<D_Canvas>("Item"), true);
        bonus.SetTypeResInfoBig(info.bonus.Reward());
        bonus.SetQualityVisible(false);
        // The item takes clicks of its own until the tier is reached and the pack bought.
        bonus.SetClickEnabled(!isReached || !pack.isBought);
        marker.Text("Label", "%d", int(info.buyers));
        marker.Image("a", isReached ? "ui/res/ActivityNew/hd_round01.png" : "ui/res/ActivityNew/hd_round02.png");
        marker.Get("a")->ResetEffectTags(isClaimable ? std::vector{Glow} : std::vector<u16>{});
        marker.Visible("A", isReached && pack.isBought && !isClaimable);
        marker.SetTouchEnable(isClaimable);
        // The id is copied, because the record behind the reference may have been replaced by the
        // time of the click.
        marker.OnClick([this, id = int(pack.id)](D_Control*) { _claim(id); });
        if (isReached) reached = std::max(reached, begin);
    }
    bar->SetMaximum(bar->_width());
    bar->SetContentValue(reached);
}

void ActivityExGpurchaseSubFrame::_buy(int place) {
    const GPurchaseInfo& pack = m_info.packs[size_t(place)];
    const int price = int(pack.diamonds);
    if (GetMainPlayer()->GetDiamond() < price) return AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
    if (!HasMailRoom()) return;
    // The order of these values is a contract with buyTogether, which reads price, activity and
    // pack by index.
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_BuyTogether, {price, m_activity, pack.id});
}

void ActivityExGpurchaseSubFrame::_claim(int id) {
    const GPurchaseInfo* pack = _find(id);
    std::vector<TypeResInfoBig> bonuses;
    // The request names only the pack, so the bonuses of all its claimable tiers are gathered and
    // checked against the bag together. An unknown pack leaves the list empty, and nothing is
    // sent.
    for (size_t tier = 0; pack && tier < pack->Tiers(); ++tier)
        if (pack->IsClaimable(tier)) bonuses.push_back(pack->tiers[tier].bonus.Reward());
    if (!bonuses.empty() && CItemMgr::m_pThis->CheckAddRewardValidTip(bonuses)) RequestGpurchaseReward(m_activity, id);
}

// ---- answers

void ActivityExGpurchaseSubFrame::Server_RespGpurchaseInfo(const MSG_RESP_AC_TAG_GPURCHASE_INFO* message) {
    // An answer for another activity must not overwrite the one on show.
    if (message->activity == m_activity) _keep(m_info, *message);
}

// Common to both answers: true means that the result was 0 and the list has been refreshed. A pack
// that is no longer in the record is passed over, yet still counts as success.
bool ActivityExGpurchaseSubFrame::_take(const MSG_RESP_GPURCHASE_BUY& answer) {
    enum { Over = 1, Changed };
    if (answer.result == Over || answer.result == Changed) NC::Notify(EventChanged);
    if (answer.result) return false;
    if (GPurchaseInfo* pack = _find(answer.pack.id)) *pack = answer.pack;
    Refresh(true);
    return true;
}

void ActivityExGpurchaseSubFrame::Server_RespGpurchaseBuy(const MSG_RESP_GPURCHASE_BUY* message) {
    enum { NoRoom = 5 };
    ToastFor(message->result, {{0, Phrase::Exchanged}, {NoRoom, Phrase::MailboxFull}});
    if (!_take(*message)) return;
    // Looks for the cell only after the refresh, and by id, since the answer does not tell the
    // place.
    for (int place : m_packs.GetItems())
        if (m_info.packs[size_t(place)].id == message->pack.id)
            _flyToMail(m_packs.GetCellByIndex(place), FirstRewards(message->pack.rewards, message->pack.rewardCount));
}

void ActivityExGpurchaseSubFrame::Server_RespGpurchaseReward(const MSG_RESP_GPURCHASE_BUY* message) {
    ToastFor(message->result, {{0, Phrase::RewardIsYours}, {4, Phrase::LargestBag}});
    _take(*message);
}
