#include "Classes/UI/Task/BountyRewards.h"

#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"

using Rewards = std::vector<TypeResInfoBig>;

Rewards RewardsOf(const T_RewardTaskInfo& task) {
    const auto amount = [&](const std::string& text) { return TaskCollectionFrame::m_pThis->GetAmount(text, task.GSLimit); };
    Rewards all{{10, 0, task.Cash}, {2, 0, amount(task.Crystal)}, {1, 0, amount(task.Gold)}, {4, 0, amount(task.HeroChip)},
                {3, 0, amount(task.Honor)}, {12, task.HeroID, task.HeroNum}, {5, task.ItemID, task.ItemNum}};
    std::erase_if(all, [](const TypeResInfoBig& reward) { return reward.amount < 1 || (reward.kind > 10 && !reward.id); });
    return all;
}

Rewards RewardsOf(const T_RewardTaskCompleteInfo& chests, int chest) {
    constexpr u16 Honour = 3, Item = 5;
    const auto amount = [&](const std::string& formula, bool perTask) {
        return TaskCollectionFrame::m_pThis->GetNeedNum(formula, chests.GSLimit, perTask, false);
    };
    Rewards all;
    if (chest == 1) all.push_back({Honour, 0, amount(chests.Honor, false)});
    if (chest == 2 && chests.ItemID) all.push_back({Item, chests.ItemID, amount(chests.ItemNum, chests.QuestNum == 1)});
    if (chest == 3 && chests.ItemID2) all.push_back({Item, chests.ItemID2, amount(chests.ItemNum2, chests.QuestNum2 == 1)});
    if (chest && chest <= chests.RewardNum)
        for (const ItemInfo& extra : chests.ItemNum3) all.push_back({Item, extra.id, extra.count});
    std::erase_if(all, [](const TypeResInfoBig& reward) { return reward.amount < 1; });
    return all;
}
