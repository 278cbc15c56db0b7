/*
 * Tests whether rewards fit before their claim runs. ClaimRewards goes through resources, bag
 * places and hero places, then leaves the stacks to ClaimUnlessStacksAreFull, which runs the claim
 * at once or hands it to StackOverrunTipsFrame. False therefore has two meanings: the claim was
 * dropped, or it now waits for the player's answer.
 */
#include "Classes/UI/Task/ClaimRewards.h"

#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Reward/StackOverrunTipsFrame.h"
#include "uitoolkit/D_ListBox.h"

std::vector<TypeResInfoBig> ThatNeedRoom(std::vector<TypeResInfoBig> rewards) {
    std::erase_if(rewards, [](const TypeResInfoBig& reward) {
        return reward.kind != GoodsKind::Item && reward.kind != GoodsKind::Hero;
    });
    return rewards;
}

// The number of each item, which may be listed several times.
static std::map<u16, int> countItems(const std::vector<TypeResInfoBig>& rewards) {
    std::map<u16, int> counts;
    for (const TypeResInfoBig& reward : rewards)
        if (reward.kind == GoodsKind::Item) counts[reward.id] += reward.amount;
    return counts;
}

static std::vector<ItemInfo> itemsOf(const std::vector<TypeResInfoBig>& rewards) {
    std::vector<ItemInfo> items;
    // The sum is an int, but ItemInfo takes a u16: 40000 + 30000 is capped at 65535, where a plain
    // cast would wrap to 4464.
    for (const auto& [id, count] : countItems(rewards)) items.push_back({id, u16(std::min(count, int{UINT16_MAX}))});
    return items;
}

bool IsBagTooFullFor(const std::vector<TypeResInfoBig>& rewards, BaseFrame* screen) {
    const CItemMgr* bag = CItemMgr::m_pThis;
    const std::vector<ItemInfo> items = itemsOf(rewards);
    return bag->CheckBagLatticeIsSatisfy(items, screen) || std::ranges::any_of(items, [&](const ItemInfo& item) {
               return bag->CheckItemIsFull(item.id, item.count, screen);
           });
}

bool ClaimRewards(const std::vector<TypeResInfoBig>& rewards, BaseFrame* screen, std::function<void()> claim,
                  E_FullStacksQuestion question) {
    int heroes = 0;
    for (const TypeResInfoBig& reward : rewards)
        if (reward.kind == GoodsKind::Hero) heroes += reward.amount;
    // Each of these three refusals drops the claim without calling it.
    if (IsPlayerRewardTypeResFull(rewards)) return false;
    if (CItemMgr::m_pThis->CheckBagLatticeIsSatisfy(itemsOf(rewards), screen)) return false;
    if (heroes && CItemMgr::m_pThis->judgeHeroIsFull(heroes, screen)) return false;
    return ClaimUnlessStacksAreFull(rewards, screen, std::move(claim), question);
}

bool ClaimUnlessStacksAreFull(const std::vector<TypeResInfoBig>& rewards, BaseFrame* screen,
                              std::function<void()> claim, E_FullStacksQuestion question) {
    std::vector<int> full;
    for (const auto& [id, count] : countItems(rewards)) {
        const T_ItemInfo* info = StaticDB::GetItemDBInfo(id);
        // Filling a stack exactly is allowed: with 95 owned and a limit of 99, 4 more pass and 5
        // raise the question. Items without an entry in the database are not tested.
        if (info && CItemMgr::m_pThis->GetItemNumByID(id) + count > info->StackNum) full.push_back(id);
    }
    // The comma runs the claim first and then returns true.
    if (full.empty()) return claim(), true;
    const bool isOver = question == Question_Over;
    StackOverrunTipsFrame::m_pThis->ShowTips(full, isOver ? nullptr : screen, std::move(claim));
    if (!isOver) screen->Close(question == Question_Shrinking);
    return false;
}

void PlayRewardFlyEffect(D_ListBox& list, int row, float lower) {
    constexpr int Sparkle = 387;
    list.StopUIEffect();
    // With a row past the end, the old effect is still stopped but no new one starts.
    const D_Canvas* cell = row < list.Count() ? list.Data(row) : nullptr;
    engine::Node* sparkle = cell ? UIEffectPlayer::GetInstance()->getChild(list.PlayUIEffect(Sparkle)) : nullptr;
    // The middle of the cell, less the offset: view offset 0, cell at 200, height 80 and lower 3
    // give 237.
    if (sparkle) sparkle->setPositionY(list.GetViewOffset().y + cell->getPositionY() + cell->_height() / 2 - lower);
}
