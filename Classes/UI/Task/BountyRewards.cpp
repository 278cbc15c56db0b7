#include "Classes/UI/Task/BountyRewards.h"

#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"

using Rewards = std::vector<TypeResInfoBig>;

Rewards RewardsOf(const T_RewardTaskInfo& task) {
    const auto amount = [&](const std::string& text) {
        return TaskCollectionFrame::m_pThis->GetAmount(text, task.GSLimit);
    };
    Rewards all{{10, 0, task.Cash},
                {2, 0, amount(task.Crystal)},
                {1, 0, amount(task.Gold)},
                {4, 0, amount(task.HeroChip)},
                {3, 0, amount(task.Honor)},
                {12, task.HeroID, task.HeroNum},
                {5, task.ItemID, task.ItemNum}};
    std::erase_if(all,
                  [](const TypeResInfoBig& reward) { return reward.amount < 1 || (reward.kind > 10 && !reward.id); });
    return all;
}

// Boards without chests give a single reward, which grows with the player's power.
static Rewards rewardOfBoard(const T_RewardTaskCompleteInfo& board) {
    const std::tuple<u16, u16, const std::string&> all[] = {
        {5, board.ItemID, board.ItemNum}, {4, 5, board.HeroChip}, {3, 4, board.Honor}};
    for (const auto& [kind, id, formula] : all)
        if (!formula.empty())
            return {
                {kind, id,
                 std::max(TaskCollectionFrame::m_pThis->GetNeedNum(formula, board.GSLimit, board.QuestNum == 1, true),
                          1)}};
    return {};
}

static Rewards rewardsOfChest(const T_RewardTaskCompleteInfo& chests, int chest, bool extras) {
    constexpr u16 Honour = 3, Item = 5;
    const auto amount = [&](const std::string& formula, bool perTask) {
        return TaskCollectionFrame::m_pThis->GetNeedNum(formula, chests.GSLimit, perTask, false);
    };
    Rewards all;
    if (chest == 1) all.push_back({Honour, 0, amount(chests.Honor, false)});
    if (chest == 2 && chests.ItemID) all.push_back({Item, chests.ItemID, amount(chests.ItemNum, chests.QuestNum == 1)});
    if (chest == 3 && chests.ItemID2)
        all.push_back({Item, chests.ItemID2, amount(chests.ItemNum2, chests.QuestNum2 == 1)});
    if (extras && chest && chest <= chests.RewardNum)
        for (const ItemInfo& extra : chests.ItemNum3) all.push_back({Item, extra.id, extra.count});
    std::erase_if(all, [](const TypeResInfoBig& reward) { return reward.amount < 1; });
    return all;
}

Rewards RewardsOf(const T_RewardTaskCompleteInfo& board, int opened, int full, bool extras) {
    constexpr int WithoutChests = 200;
    if (board.MakeId == WithoutChests) return rewardOfBoard(board);
    Rewards all;
    for (int chest = opened + 1; chest <= full; ++chest)
        for (const TypeResInfoBig& reward : rewardsOfChest(board, chest, extras)) all.push_back(reward);
    return all;
}
