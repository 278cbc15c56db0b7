/*
 * Tests rewards against the room that is left, in a fixed order: items in the bag, then dice, then
 * other resources. The first obstacle decides the answer, so a result that names one loss doesn't
 * rule out those tested later. Nothing is added to the bag here.
 */
#include "Classes/Logic/Bag/RewardRoom.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"

static bool areDiceTooMany(const TypeResInfoBig& reward) {
    // The sum is formed in 64 bits, so a huge amount can't wrap round and seem to fit.
    return reward.kind == GoodsKind::FateDie &&
           i64{reward.amount} + Player_Pandora::m_pThis->GetDicNum(reward.id) > Rules::MostFateDice;
}

static bool isStoreTooFull(const TypeResInfoBig& reward) {
    // Items are left to the bag's own check, and an amount of 0 can't be lost.
    return reward.kind != GoodsKind::Item && reward.amount &&
           IsPlayerRewardTypeResFull(u8(reward.kind), u32(reward.amount));
}

E_RewardRoom CheckRewardRoom(const std::vector<TypeResInfoBig>& rewards) {
    const CItemMgr* bag = CItemMgr::m_pThis;
    std::vector<ItemInfo> items;
    for (const TypeResInfoBig& reward : rewards)
        if (reward.kind == GoodsKind::Item) items.push_back({reward.id, u16(reward.amount)});
    const ADDITEM_ERROR error = bag->CheckAddBunchItemToBagValid(items);
    const bool needsPlaces = error == AddItem_NoSlot || error == AddItem_OverCapacity;
    // The || stops at the first refusal, so the player gets at most one of the two messages.
    if (Refuse(error == AddItem_RunesFull, Phrase::RunesFull) ||
        Refuse(needsPlaces && !bag->GetEmptyItemGridNum(), Phrase::NoRoomForThis))
        return RewardRoom_None;
    if (error == AddItem_StackFull) return RewardRoom_LosesItems;
    if (std::ranges::any_of(rewards, areDiceTooMany)) return RewardRoom_LosesDice;
    return std::ranges::any_of(rewards, isStoreTooFull) ? RewardRoom_LosesResources : RewardRoom_Enough;
}
