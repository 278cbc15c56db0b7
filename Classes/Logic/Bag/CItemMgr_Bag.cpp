/*
 * Decides whether items fit into the player's bag, and offers larger bags when they don't.
 * Capacity grows along a table of steps, which has to be loaded through AddItemGridInfo before
 * costs or limits are asked for. An item kind takes one slot however many pieces it has, while
 * runes are limited by their own collection. The bool checks named "full" or "satisfy" return true
 * when there is no room, and speak to the player themselves. The ADDITEM_ERROR checks return a
 * code instead, which ShowAddItemErrorTip can turn into a message or an offer.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Bag/BagFrameNew.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Payment/OpenBoxPopFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"

// Limits the number of different runes, not of pieces, because it is compared with m_runes.size().
constexpr int RuneKinds = 1000;
// GetOpenBoxByCredit counts this many slots for a step it can pay, without looking at the distance
// between the steps' keys.
constexpr int SlotsOfAStep = 5;

constexpr int StackFull = 42064, NoPropsHouse = 34377;

// Returns true so that a check can end with it, meaning "yes, full".
static bool sayStackFull(const T_ItemInfo& row) {
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(StackFull), {GetTextInfo(row.NameId)}));
    return true;
}

static bool say(int text) {
    ShowMsg(text);
    return true;
}

// ---- capacity

void CItemMgr::AddItemGridInfo(const T_BagGridInfo* step) {
    // The key is the total number of slots after the step, so upper_bound(GetCapacity()) finds the
    // next one to buy. The pointer is kept, not a copy, so the row must outlive this manager.
    m_steps[step->Name] = step;
    // A step without cost marks the bag everyone starts with. If several are free, the one added
    // last counts.
    if (step->CostCash == 0) m_baseSlots = step->Name;
    m_largestSlots = std::max(m_largestSlots, step->Name);
}

int CItemMgr::GetUnlockedItemGridCost() const {
    // upper_bound skips a step equal to the present capacity, since that one is already owned.
    // With no step left the cost falls back to 100.
    const auto next = m_steps.upper_bound(GetCapacity());
    return next == m_steps.end() ? 100 : next->second->CostCash;
}

// Adds up the steps above the present capacity, up to and including capacity + slots. With
// capacity 50, steps at 55, 60 and 65 and slots 10, it sums the costs of 55 and 60.
int CItemMgr::GetUnlockedItemGridByNeedGrid(int slots) const {
    int cost = 0;
    for (auto step = m_steps.upper_bound(GetCapacity()); step != m_steps.end() && step->first <= GetCapacity() + slots;
         ++step)
        cost += step->second->CostCash;
    return cost;
}

// Pays for steps in rising order until the credit is used up. With 100 credit and costs of 30, 40
// and 50, the first two leave 30, the third is passed over, and the result is 10 slots.
int CItemMgr::GetOpenBoxByCredit() const {
    int credit = GetMainPlayer()->GetCredit(), slots = 0;
    for (auto step = m_steps.upper_bound(GetCapacity()); step != m_steps.end(); ++step) {
        if (step->second->CostCash > credit) continue;
        credit -= step->second->CostCash;
        slots += SlotsOfAStep;
    }
    return slots;
}

// The size is cast before subtracting, as an unsigned result would wrap when the bag holds more
// than its capacity. Such a bag reports 0, just like a full one; IsBagItemOverFlow tells them
// apart.
int CItemMgr::GetEmptyItemGridNum() const { return std::max(GetCapacity() - static_cast<int>(m_bag.size()), 0); }
bool CItemMgr::IsBagItemOverFlow() const { return static_cast<int>(m_bag.size()) > GetCapacity(); }

bool CItemMgr::IsPropsHouseBuilt() const {
    const Building* house = GetMainPlayer()->GetBuildingByBaseId(Base_Storehouse);
    // Not a silent query: when the house is missing or at level 0, say shows the text and its
    // negated result makes this false.
    return (house && house->level) || !say(NoPropsHouse);
}

void CItemMgr::ReqUnLockItemGrid(BaseFrame*) const {
    if (GetCapacity() < m_largestSlots)
        OpenBoxPopFrame::m_pThis->DoShow(OpenPop_ItemGrids);
    else
        say(Phrase::LargestBag);
}

void CItemMgr::RespAddItemGrid(const MSG_RESP_ADDITEMGRID* message) {
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(42321), {message->added}));
    // The new total replaces the old one, whereas added serves just for the text. It is stored
    // before the frames below are refreshed.
    m_extraSlots = message->extra;
    if (auto* bag = BagFrameNew::m_pThis.Shown()) {
        bag->UpdateGrid();
        bag->Refresh(true);
    }
    EquipExtraFrame::m_pThis->SetTopLabel();
}

// ---- is the bag full? These tell the player what is missing.

bool CItemMgr::CheckBagGridIsFull(int slots, BaseFrame* frame) const {
    if (!IsPropsHouseBuilt()) return true;
    // Has to come before the slot count: an overflowing bag has 0 empty slots, so a request for 0
    // slots would otherwise pass.
    if (IsBagItemOverFlow()) return say(Phrase::BagFull);
    if (GetEmptyItemGridNum() >= slots) return false;
    // Away from the home city the player gets a message instead of the popup. At the largest size
    // the call below is reached from any state, and says that the bag can't grow.
    if (GetCapacity() < m_largestSlots && GameLogic::m_pThis->GetState() != State_HomeCity) return say(Phrase::BagFull);
    ReqUnLockItemGrid(frame);
    return true;
}

bool CItemMgr::CheckItemIsFull(u16 id, int count, BaseFrame* frame) const {
    const ItemInfo* held = GetItemByID(id);
    // A new kind needs one slot; a kind already held needs none, so from here on its stack
    // decides.
    if (!held) return CheckBagGridIsFull(1, frame);
    if (IsBagItemOverFlow()) return say(Phrase::BagFull);
    const T_ItemInfo* row = GetItemDBInfo(id);
    // Filling a stack exactly is allowed: with StackNum 100 and 95 held, 5 more fit and 6 don't.
    // An id without a row is not reported as full.
    return row && held->count + count > row->StackNum && sayStackFull(*row);
}

// Asks for a slot only; the count is ignored, so a full stack doesn't matter here, unlike in
// CheckItemIsFull.
bool CItemMgr::CheckBagLatticeIsSatisfy(u16 id, int, BaseFrame* frame) const {
    if (!GetItemByID(id)) return CheckBagGridIsFull(1, frame);
    return IsBagItemOverFlow() && say(Phrase::BagFull);
}

// Items of the towers don't count, because they lie in a bag of their own.
static bool isOfTowers(const ItemInfo& item) {
    const T_ItemInfo* row = StaticDB::GetItemDBInfo(item.id);
    return row && row->kind == ItemKind_TowerDefence;
}

// Counts entries, not ids: an unheld item listed twice asks for two slots. _checkBunch therefore
// merges its entries first.
int CItemMgr::_countNotHeld(const std::vector<ItemInfo>& items) const {
    return int(std::ranges::count_if(
        items, [this](const ItemInfo& item) { return !GetItemByID(item.id) && !isOfTowers(item); }));
}

bool CItemMgr::CheckBagLatticeIsSatisfy(const std::vector<ItemInfo>& items, BaseFrame* frame) const {
    // A list of tower items alone skips the storehouse and overflow checks. An empty list does
    // too, since all_of is true for it.
    return !std::ranges::all_of(items, isOfTowers) && CheckBagGridIsFull(_countNotHeld(items), frame);
}

bool CItemMgr::CheckBunchItemsIsFull(const std::vector<ItemInfo>& items, BaseFrame* frame) const {
    int runeKinds = static_cast<int>(m_runes.size());
    for (const ItemInfo& item : items) {
        const T_ItemInfo* row = GetItemDBInfo(item.id);
        if (!row) continue;
        if (item.count + GetItemNumByID(item.id) > row->StackNum) return sayStackFull(*row);
        // The count is compared before it is raised: with 999 kinds held, the first rune entry
        // passes and the second is refused.
        if (row->kind == ItemKind_Rune && runeKinds++ >= RuneKinds) return true;
    }
    return CheckBagGridIsFull(_countNotHeld(items), frame);
}

// ---- can these items be added?

static ADDITEM_ERROR checkStack(const T_ItemInfo& row, int count, bool show) {
    // Expects the total after adding, not the number added.
    if (count <= row.StackNum) return AddItem_Fits;
    if (show) sayStackFull(row);
    return AddItem_StackFull;
}

ADDITEM_ERROR CItemMgr::CheckAddItemToBagValid(u16 id, int count, bool show) const {
    const T_ItemInfo* row = GetItemDBInfo(id);
    if (!row) return AddItem_Unknown;
    if (row->kind == ItemKind_Rune) return CheckAddRuneToRuneBagValid(id, 0);
    // Runes have been answered above, so an overflowing bag doesn't keep them out.
    if (IsBagItemOverFlow()) return AddItem_OverCapacity;
    const ItemInfo* held = GetItemByID(id);
    if (!held) return GetEmptyItemGridNum() ? AddItem_Fits : AddItem_NoSlot;
    return checkStack(*row, held->count + count, show);
}

ADDITEM_ERROR CItemMgr::CheckAddRuneToRuneBagValid(u16 id, int count) const {
    const T_ItemInfo* row = GetItemDBInfo(id);
    if (!row || row->kind != ItemKind_Rune) return AddItem_Unknown;
    // At the limit, more pieces of a rune already held can still be added, as far as its stack
    // allows.
    if (!GetRunesByID(id) && m_runes.size() >= RuneKinds) return AddItem_RunesFull;
    return checkStack(*row, GetRunesNumByID(id) + count, true);
}

// Stops at the first refusal, which works because AddItem_Fits is the zero value. Entries are
// compared with what is held, not with each other, so duplicates should be merged beforehand.
ADDITEM_ERROR CItemMgr::CheckAddBunchRuneToRuneBagValid(const std::vector<ItemInfo>& items) const {
    for (const ItemInfo& item : items)
        if (const ADDITEM_ERROR error = CheckAddRuneToRuneBagValid(item.id, item.count)) return error;
    return AddItem_Fits;
}

// Rewards may list an item several times: what counts is their sum.
static void add(std::vector<ItemInfo>& items, const ItemInfo& more) {
    const auto same = std::ranges::find(items, more.id, &ItemInfo::id);
    if (same == items.end()) return items.push_back(more);
    // The sum is made as int and capped, because it would wrap in 16 bits: 60000 + 10000 gives
    // 65535 instead of 4464.
    same->count = u16(std::min(same->count + more.count, int{UINT16_MAX}));
}

// Splits the list into runes and others, merging duplicates, then checks runes, overflow and free
// slots in that order. Strict mode also limits the rune kinds gathered from the list, leaves skins
// out of the slot count, and checks the stacks of the other items.
ADDITEM_ERROR CItemMgr::_checkBunch(const std::vector<ItemInfo>& items, bool strict) const {
    if (items.empty()) return AddItem_Fits;
    std::vector<ItemInfo> runes, others;
    for (const ItemInfo& item : items) {
        const T_ItemInfo* row = GetItemDBInfo(item.id);
        if (!row) return AddItem_Unknown;
        if (strict && row->kind == ItemKind_Rune && m_runes.size() + runes.size() >= RuneKinds)
            return AddItem_RunesFull;
        if (row->kind == ItemKind_Rune)
            add(runes, item);
        else if (!strict || !IsSkin(*row))
            add(others, item);
    }
    if (const ADDITEM_ERROR error = CheckAddBunchRuneToRuneBagValid(runes)) return error;
    if (IsBagItemOverFlow()) return AddItem_OverCapacity;
    if (GetEmptyItemGridNum() < _countNotHeld(others)) return AddItem_NoSlot;
    if (!strict) return AddItem_Fits;

    const T_ItemInfo* tooMany = nullptr;
    for (const ItemInfo& item : others) {
        // Not null here, because the first loop has returned for ids without a row.
        const T_ItemInfo* row = GetItemDBInfo(item.id);
        // The loop runs to its end, so one message appears, naming the last item that exceeds its
        // stack.
        if (GetItemNumByID(item.id) + item.count > row->StackNum) tooMany = row;
    }
    if (!tooMany) return AddItem_Fits;
    sayStackFull(*tooMany);
    return AddItem_StackFull;
}

ADDITEM_ERROR CItemMgr::CheckAddBunchItemToBagValid(const std::vector<ItemInfo>& items) const {
    return _checkBunch(items, true);
}

// Leaves the stacks of ordinary items unchecked, but still refuses runes that exceed theirs.
ADDITEM_ERROR CItemMgr::CheckAddItemToBagIsSatisfy(const std::vector<ItemInfo>& items) const {
    return _checkBunch(items, false);
}

bool CItemMgr::CheckAddRewardValidTip(const std::vector<TypeResInfoBig>& rewards) const {
    // Like say, but returns false, because in this method true means that the rewards can be
    // taken.
    const auto refuse = [](int text) {
        ShowMsg(text);
        return false;
    };
    std::vector<ItemInfo> items;
    for (const TypeResInfoBig& reward : rewards)
        if (reward.kind == GoodsKind::Item) items.push_back({reward.id, static_cast<u16>(reward.amount)});

    const ADDITEM_ERROR error = CheckAddBunchItemToBagValid(items);
    if (error == AddItem_RunesFull) return refuse(Phrase::RunesFull);
    if ((error == AddItem_NoSlot || error == AddItem_OverCapacity) && !GetEmptyItemGridNum())
        return refuse(Phrase::NoRoomForThis);
    if (error == AddItem_StackFull) return refuse(34840);
    for (const TypeResInfoBig& reward : rewards)
        if (IsPlayerRewardTypeResFull(u8(reward.kind), u32(reward.amount))) return refuse(Phrase::StoresFull);
    return true;
}

// Stays silent on AddItem_StackFull, whose message belongs to the checks. For AddItem_NoSlot the
// answer depends on whether the bag can still grow, then on the home city and a frame to pay from,
// and last on offerBoxes, which picks the popup over paying for the next step.
void CItemMgr::ShowAddItemErrorTip(ADDITEM_ERROR error, BaseFrame* frame, bool offerBoxes) const {
    if (error == AddItem_RunesFull) say(Phrase::RunesFull);
    if (error == AddItem_OverCapacity) say(Phrase::BagFull);
    if (error != AddItem_NoSlot) return;
    if (GetCapacity() >= m_largestSlots)
        say(Phrase::LargestBag);
    else if (GameLogic::m_pThis->GetState() != State_HomeCity || !frame)
        say(Phrase::BagFull);
    else if (offerBoxes)
        OpenBoxPopFrame::m_pThis->DoShow(OpenPop_ItemGrids);
    else
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, GetUnlockedItemGridCost(), PayAlert_AddBagPlaces, {}, frame);
}

// ---- items that belong to heroes

bool CItemMgr::CheckHeroPropsIsFull(int hero, int count, BaseFrame* frame) {
    const auto& items = GetHeroItems();
    if (hero >= 1) {
        const auto item = items.find(hero);
        // A hero without an item of its own is reported as full, with no message.
        return item == items.end() || CheckItemIsFull(item->second, count, frame);
    }
    std::vector<std::pair<int, int>> all;
    // Without a particular hero, each hero's item is tested as if it received the whole count.
    for (auto [id, item] : items) all.emplace_back(id, count);
    return CheckLimitHeroPropsIsFull(count, all, frame);
}

bool CItemMgr::CheckLimitHeroPropsIsFull(int count, const std::vector<std::pair<int, int>>& heroes, BaseFrame* frame) {
    const auto& items = GetHeroItems();
    int notHeld = 0;
    for (auto [hero, number] : heroes) {
        const auto item = items.find(hero);
        if (item == items.end()) continue;
        const T_ItemInfo* row = GetItemDBInfo(item->second);
        const int held = GetItemNumByID(item->second);
        if (!held) ++notHeld;
        if (held && row && held + number > row->StackNum) return sayStackFull(*row);
    }
    // The new slots can exceed neither the pieces given nor the kinds not held: 2 pieces among 30
    // unheld kinds need 2 slots, 5 pieces with one unheld kind need 1.
    return CheckBagGridIsFull(std::min(count, notHeld), frame);
}
