/*
 * Keeps the rewards the player missed in one static list and answers questions about their number,
 * price and room from it. The requests only go out to the server; the list changes when an answer
 * arrives. Server_RespResourceRecovery replaces it as a whole, and a successful collection removes
 * its entry and tells the UI.
 */
#include "Classes/Logic/City/Player_ResRecovery.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_CashReward.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ResourceRecoveryHandler.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"

template Player_ResRecovery* my();

static std::vector<ResourcesBackReward> s_missed;

static auto find(int kind) { return std::ranges::find(s_missed, kind, &ResourcesBackReward::kind); }

void Player_ResRecovery::RequestResourceRecoveryInfo() { RequestResourceRecoveryInfos(); }
void Player_ResRecovery::RequestResRecoveryGet(int mode, int kind) { RequestGetResourceRecovery(mode, kind); }

const std::vector<ResourcesBackReward>& Player_ResRecovery::GetResRecoveries() { return s_missed; }
int Player_ResRecovery::GetResRecoveryCount() { return int(s_missed.size()); }
void Player_ResRecovery::ClearResRecoveryInfos() { s_missed.clear(); }

int Player_ResRecovery::GetResRecoveryInfoNum(int kind) {
    const auto missed = find(kind);
    return missed == s_missed.end() ? 0 : missed->times;
}

// Empty both for a kind that wasn't missed and for one without items. The count is the whole
// amount, not the free half.
std::optional<ItemInfo> Player_ResRecovery::GetResRecoveryItemReward(int kind) {
    const auto missed = find(kind);
    if (missed == s_missed.end() || !missed->items) return {};
    return ItemInfo{missed->item, missed->items};
}

// Times missed multiplied by the price of one: 3 times at a SingleCash of 20 makes 60. A listed
// kind that wasn't missed costs 0.
int Player_ResRecovery::GetResRecoveryPrice(int kind) {
    constexpr int Unlisted = 100;
    const T_ResRecovery* row = StaticDB::GetResourceRecovery(kind + 1);
    return row ? GetResRecoveryInfoNum(kind) * row->SingleCash : Unlisted;
}

// Starlight and name scraps have no limit that matters here.
E_ResFull Player_ResRecovery::CheckResFullState(int kind, bool half) {
    const auto missed = find(kind);
    if (missed == s_missed.end()) return ResFull_Fits;
    // Integer division: half of 5 is 2, and half of 1 is 0, which the loop below skips.
    const auto part = [&](u32 amount) { return half ? amount / 2 : amount; };
    const std::pair<u16, u32> amounts[] = {{1, missed->money},  {2, missed->crystal},     {4, missed->honour},
                                           {6, missed->merit},  {7, missed->blueEssence}, {8, missed->redEssence},
                                           {9, missed->loyalty}};
    for (const auto& [type, amount] : amounts)
        if (part(amount) && IsPlayerResFull(type, part(amount))) return ResFull_Store;
    if (!missed->items) return ResFull_Fits;
    const ItemInfo* held = CItemMgr::m_pThis->GetItemByID(missed->item);
    if (!held) return CItemMgr::m_pThis->CheckBagGridIsFull(1) ? ResFull_Bag : ResFull_Fits;
    const T_ItemInfo* info = StaticDB::GetItemDBInfo(missed->item);
    // The held stack must take the whole part: with 98 held, half of 5 and a StackNum of 99, 100 >
    // 99 gives ResFull_Stack.
    return info && int(part(missed->items)) + held->count > info->StackNum ? ResFull_Stack : ResFull_Fits;
}

void Player_ResRecovery::RemoveResRecoveryInfo(int kind) {
    const auto missed = find(kind);
    if (missed == s_missed.end()) return;
    // Erased before the refresh and the notice, so whoever reads the list in response finds the
    // entry gone.
    s_missed.erase(missed);
    CashRewardFrame::m_pThis->Refresh();
    NC::Notify(TipChanged, Tip_Calendar, -1);
}

void Player_ResRecovery::Server_RespResourceRecovery(MSG_RESP_RESOURCEBACK_INFO* message) {
    // A failed answer leaves the former list in place.
    if (message->result) return;
    s_missed.clear();
    for (const ResourcesBackReward& missed : message->bundles()) s_missed.push_back(missed);
    TaskCollectionFrame::m_pThis->RefershCashTask();
    NC::Notify(TipChanged, Tip_Calendar, -1);
}

void Player_ResRecovery::Server_RespGetResourceRecovery(MSG_RESP_RESOURCEBACK_GET* message) {
    enum { Done = 0, NoRoom = 1, NoCredit = 2 };
    ToastFor(message->result, {{Done, Phrase::AlreadyCollected},
                               {NoRoom, message->lacksBag ? Phrase::BagFull : Phrase::StoresFull},
                               {NoCredit, Phrase::TooLittleCredit}});
    // After a refusal the entry stays, so the player can ask again.
    if (message->result == Done) RemoveResRecoveryInfo(message->kind);
}
