/*
 * Fills the page of missed rewards and lets the player take them back, either half for free or all
 * for credit. _refreshPage3 makes one row for each entry of Player_ResRecovery, and the two
 * buttons of a row lead to _recover. That method looks the entry up again, checks storage, bag and
 * credit, and then sends the request or opens the payment.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_CashReward.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ResourceRecoveryHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/PlainReward.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Reward/StackOverrunTipsFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

static const char* Page = "MainCanvas.CanvasResRecovery";

// Kinds count from 0, the rows of the table from 1. Kind 0 reads row 1 and falls back to 34637 if
// there is none; kind 5 has no fallback and gives -1.
static int titleOf(int kind) {
    static constexpr int Titles[] = {34637, 31371, 10011, 40061, 44201};
    const T_ResRecovery* row = StaticDB::GetResourceRecovery(kind + 1);
    return row ? row->Text : kind < int(std::size(Titles)) ? Titles[kind] : -1;
}

// Missed resources, in the order of the cells. If an item was missed, only the item is shown.
static std::vector<TypeResInfoBig> rewardsOf(const ResourcesBackReward& missed) {
    // The layout has three cells, Res_1 to Res_3. The order of the list below decides what is left
    // out: with credit, money, crystal and honour missed, honour isn't shown.
    constexpr size_t Most = 3;
    if (missed.items) return {{GoodsKind::Item, missed.item, missed.items}};
    constexpr u16 Loyalty = 9;
    const TypeResInfoBig all[] = {{GoodsKind::Credit, 0, missed.credit},
                                  {GoodsKind::Money, 0, i32(missed.money)},
                                  {GoodsKind::Crystal, 0, i32(missed.crystal)},
                                  {GoodsKind::Honour, 0, i32(missed.honour)},
                                  {GoodsKind::HeroClips, 0, i32(missed.heroClips)},
                                  {GoodsKind::Merit, 0, i32(missed.merit)},
                                  {GoodsKind::BlueEssence, 0, i32(missed.blueEssence)},
                                  {GoodsKind::RedEssence, 0, i32(missed.redEssence)},
                                  {Loyalty, 0, i32(missed.loyalty)}};
    std::vector<TypeResInfoBig> shown;
    for (const TypeResInfoBig& reward : all)
        if (reward.amount && shown.size() < Most) shown.push_back(reward);
    return shown;
}

void CashRewardFrame::_refreshPage3() {
    auto& page = *Get<D_Canvas>(Page);
    const std::vector<ResourcesBackReward>& all = my<Player_ResRecovery>()->GetResRecoveries();
    page.Visible({{"NullInfoCanvs", all.empty()}, {"ResListBox", !all.empty()}, {"TipClew", true}});
    auto& list = *page.Get<D_ListBox>("ResListBox");
    // The rows are made anew each time, since the number of entries shrinks as they are recovered.
    list.RemoveAll();
    for (const ResourcesBackReward& missed : all)
        _bindResouceRecoveryItem(*list.Append()->Get<D_Canvas>("ItemCanvas"), missed);
}

void CashRewardFrame::_bindResouceRecoveryItem(D_Canvas& row, const ResourcesBackReward& missed) {
    const int kind = missed.kind, price = my<Player_ResRecovery>()->GetResRecoveryPrice(kind);
    row.TextId("LabelComment", titleOf(kind));
    const std::vector<TypeResInfoBig> rewards = rewardsOf(missed);
    const bool isItem = missed.items;
    row.Visible({{"CradReward", isItem}, {"ResReward", !isItem}});
    // front() is there because rewardsOf returns exactly one entry when items isn't 0.
    if (isItem) ShowPlainReward(row, "CradReward.Icon", "CradReward.LabelNum", &rewards.front(), this);
    // The cells count from 1 and the rewards from 0. With two rewards, cell 2 shows rewards[1],
    // and cell 3 is hidden and gets null.
    row.ForEach("ResReward.Res_%d", 1, 3, [&](D_Canvas& place, int n) {
        const bool isShown = !isItem && n <= int(rewards.size());
        place.setVisible(isShown);
        ShowPlainReward(place, "Icon", "LabelNum", isShown ? &rewards[n - 1] : nullptr, this);
    });
    row.TextId("PecentHalf.Name", Phrase::Free);
    row.Price("PecentAll.CashNum", price, GetMainPlayer()->GetCredit());
    // The handlers keep the kind and not the entry, which may be gone or moved by the time of the
    // tap.
    row.Click("PecentHalf", [=, this] { _recover(kind, true); });
    row.Click("PecentAll", [=, this] { _recover(kind, false); });
}

// If a storage is full, the player is warned once, and can go on.
void CashRewardFrame::_recover(int kind, bool half) {
    Player* player = my<Player>();
    const auto missed = std::ranges::find(player->GetResRecoveries(), kind, &ResourcesBackReward::kind);
    if (missed == player->GetResRecoveries().end()) return;
    // Half an amount is rounded down: 101 becomes 50, and 1 becomes 0, which can't overfill
    // anything.
    const auto isFull = [&](u16 type, u32 amount) {
        amount /= half ? 2 : 1;
        return amount && IsPlayerResFull(type, amount);
    };
    const bool overflows = isFull(1, missed->money) || isFull(2, missed->crystal);
    const int price = player->GetResRecoveryPrice(kind);
    const E_ResFull room = player->CheckResFullState(kind, half);
    // A full store refuses outright unless money or crystal is what overflows, because the warning
    // below deals with those. Credit matters only for the full amount, as half costs nothing.
    if (Refuse(room == ResFull_Store && !overflows, Phrase::StoresFull) ||
        Refuse(room == ResFull_Bag, Phrase::BagFull) ||
        Refuse(!half && player->GetCredit() < price, Phrase::TooLittleCredit))
        return;
    // The flag is touched only if something overflows, so a harmless recovery doesn't use up the
    // warning. It is shared by all kinds. The list given to the alert starts with 0 for half and 1
    // for all, and only the latter carries a price.
    if (overflows && !std::exchange(m_overflowWarned, true))
        return AlertFrame::m_pThis->Show(Alert_RecoverResources,
                                         half ? std::vector{0, kind} : std::vector{1, kind, price}, this);
    // Everything is captured by value, because the tips window may call this after _recover has
    // returned.
    const auto take = [=, this] {
        if (half) return my<Player_ResRecovery>()->RequestResRecoveryGet(0, kind);
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, price, PayAlert_RecoverResources, {kind}, this);
    };
    // Only an overfull stack needs the detour: the tips window gets the step to carry on with, and
    // this window closes.
    if (room != ResFull_Stack) return take();
    StackOverrunTipsFrame::m_pThis->ShowTips(std::vector<int>{missed->item}, this, take);
    Close(true);
}
