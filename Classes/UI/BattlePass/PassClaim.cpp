#include "Classes/UI/BattlePass/PassClaim.h"

#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Event/Player_Pandora.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"

void ClaimPass(const std::vector<TypeResInfoBig>& rewards, void (*claim)()) {
    enum : u16 { Item = 5, Dice = 36 };
    constexpr int Notice = 68, RunesFull = 128059, BagFull = 38007, ItemsLost = 42790, ResourcesLost = 34972;
    constexpr int MostDice = 65000;
    const auto ask = [=](int text) { AlertSimpleFrame::m_pThis->Show(Notice, text, claim); };
    const CItemMgr* bag = CItemMgr::m_pThis;
    std::vector<ItemInfo> items;
    for (const TypeResInfoBig& reward : rewards)
        if (reward.kind == Item) items.push_back({reward.id, u16(reward.amount)});
    const ADDITEM_ERROR error = bag->CheckAddBunchItemToBagValid(items);
    const bool needsPlaces = error == AddItem_NoSlot || error == AddItem_OverCapacity;
    if (Refuse(error == AddItem_RunesFull, RunesFull) || Refuse(needsPlaces && !bag->GetEmptyItemGridNum(), BagFull))
        return;
    if (error == AddItem_StackFull) return ask(ItemsLost);
    for (const TypeResInfoBig& reward : rewards) {
        if (reward.kind == Item) continue;
        if (reward.kind == Dice && Player_Pandora::m_pThis->GetDicNum(reward.id) + reward.amount > MostDice)
            return ask(ItemsLost);
        const u16 type = reward.kind == Dice ? u16(0) : RewardTypeChangeResType(reward.kind);
        if (type && IsPlayerResFull(type, u32(reward.amount))) return ask(ResourcesLost);
    }
    claim();
}
