/*
 * Shows what a chest of the bounty board gave, or offers a bounty's rewards for claiming.
 * ShowCompleteTaskBox only stores extra items; goShow adds them to the next chest's rewards, so
 * the message has to come first.
 */
#include "Classes/UI/Task/RewardAlertFrame.h"

#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/UI/Common/AlertSimpleItemFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "Classes/UI/Task/BountyRewards.h"
#include "Classes/UI/Task/RewardAllFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"

void RewardAlertFrame::ShowCompleteTaskBox(const MSG_RESP_BATTLETASK_EXREWARD* message) {
    // A new message replaces extras that were not shown yet.
    m_extra.clear();
    for (const BountyExtra& extra : message->items()) m_extra.push_back({GoodsKind::Item, extra.item, extra.count});
}

void RewardAlertFrame::goShow(u16 task) {
    constexpr int Title = 40067, Text = 40088, ClaimAll = 40702, Yellow = 2;
    TaskCollectionFrame* tasks = TaskCollectionFrame::m_pThis;
    const RewardTasks& board = tasks->GetRewardTasks();
    AlertSimpleItemFrame* dialog = AlertSimpleItemFrame::m_pThis;
    // An id with a chest entry is treated as a chest, otherwise as a bounty.
    if (const T_RewardTaskCompleteInfo* chests = StaticDB::GetRewardTaskCompleteInfo(task)) {
        if (dialog->IsShow() || RewardAllFrame::m_pThis->IsShow()) return;
        // Away from the board, a chest is shown only if it brought extras.
        if (!tasks->IsShow() && m_extra.empty()) return;
        std::vector<TypeResInfoBig> rewards = RewardsOf(*chests, board.chestsBefore, board.chests.taken, false);
        // Empties m_extra, so extras appear once. The returns above leave them for a later call.
        for (const TypeResInfoBig& reward : std::exchange(m_extra, {})) rewards.push_back(reward);
        return GainRewardPopFrame::m_pThis->Show(rewards);
    }
    // Bounties need the board open.
    const T_RewardTaskInfo* info = tasks->IsShow() ? StaticDB::GetRewardTaskInfo(task) : nullptr;
    if (!info) return;
    dialog->Show(Title, Text, [] { TaskCollectionFrame::m_pThis->GetAllDayReward(); });
    dialog->SetButtonOKVisible(!board.claimsLast);
    dialog->SetButtonOKImage(Yellow);
    dialog->SetButtonOKTextId(ClaimAll);
    dialog->SetItems(RewardsOf(*info));
}
