/*
 * Turns the table rows of bounty tasks and boards into lists of rewards. Amounts written as text
 * are worked out by TaskCollectionFrame, with the row's GSLimit. A board either gives one reward
 * or has chests, whose rewards are joined over the range asked for. Rewards of less than 1 don't
 * appear in the lists.
 */
#include "Classes/UI/Task/BountyRewards.h"

#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"

using Rewards = std::vector<TypeResInfoBig>;

Rewards RewardsOf(const T_RewardTaskInfo& task) {
    const auto amount = [&](const std::string& text) {
        return TaskCollectionFrame::m_pThis->GetAmount(text, task.GSLimit);
    };
    Rewards all{{GoodsKind::Credit, 0, task.Cash},           {GoodsKind::Crystal, 0, amount(task.Crystal)},
                {GoodsKind::Money, 0, amount(task.Gold)},    {GoodsKind::HeroClips, 0, amount(task.HeroChip)},
                {GoodsKind::Honour, 0, amount(task.Honor)},  {GoodsKind::Hero, task.HeroID, task.HeroNum},
                {GoodsKind::Item, task.ItemID, task.ItemNum}};
    // Most columns of a row may be unused. Kinds above 10 also need an id to say which thing is
    // meant, so without one they are dropped even if the amount is positive.
    std::erase_if(all,
                  [](const TypeResInfoBig& reward) { return reward.amount < 1 || (reward.kind > 10 && !reward.id); });
    return all;
}

// Boards without chests give a single reward, which grows with the player's power.
static Rewards rewardOfBoard(const T_RewardTaskCompleteInfo& board) {
    // The order is the priority: the first formula that isn't empty decides, and later ones are
    // ignored. The strings are held by reference, so the board must outlive this list, as it does
    // here.
    const std::tuple<u16, u16, const std::string&> all[] = {
        {GoodsKind::Item, board.ItemID, board.ItemNum},
        {GoodsKind::HeroClips, ResourceType::HeroClips, board.HeroChip},
        {GoodsKind::Honour, ResourceType::Honour, board.Honor}};
    for (const auto& [kind, id, formula] : all)
        if (!formula.empty())
            return {
                {kind, id,
                 std::max(TaskCollectionFrame::m_pThis->GetNeedNum(formula, board.GSLimit, board.QuestNum == 1, true),
                          1)}};
    // A board with no formula at all gives nothing.
    return {};
}

// Each chest has its own columns: 1 gives honour, 2 the first item, 3 the second. Only the items
// depend on whether their quest number is 1.
static Rewards rewardsOfChest(const T_RewardTaskCompleteInfo& chests, int chest, bool extras) {
    const auto amount = [&](const std::string& formula, bool perTask) {
        return TaskCollectionFrame::m_pThis->GetNeedNum(formula, chests.GSLimit, perTask, false);
    };
    Rewards all;
    if (chest == 1) all.push_back({GoodsKind::Honour, 0, amount(chests.Honor, false)});
    if (chest == 2 && chests.ItemID)
        all.push_back({GoodsKind::Item, chests.ItemID, amount(chests.ItemNum, chests.QuestNum == 1)});
    if (chest == 3 && chests.ItemID2)
        all.push_back({GoodsKind::Item, chests.ItemID2, amount(chests.ItemNum2, chests.QuestNum2 == 1)});
    // Extras belong to the chests from 1 to RewardNum; chest 0 has none.
    if (extras && chest && chest <= chests.RewardNum)
        for (const ItemInfo& extra : chests.ItemNum3) all.push_back({GoodsKind::Item, extra.id, extra.count});
    std::erase_if(all, [](const TypeResInfoBig& reward) { return reward.amount < 1; });
    return all;
}

Rewards RewardsOf(const T_RewardTaskCompleteInfo& board, int opened, int full, bool extras) {
    constexpr int WithoutChests = 200;
    if (board.MakeId == WithoutChests) return rewardOfBoard(board);
    Rewards all;
    // Chests count from 1. With opened = 1 and full = 3, the rewards of chests 2 and 3 are joined;
    // if full isn't above opened, the list is empty.
    for (int chest = opened + 1; chest <= full; ++chest)
        for (const TypeResInfoBig& reward : rewardsOfChest(board, chest, extras)) all.push_back(reward);
    return all;
}
