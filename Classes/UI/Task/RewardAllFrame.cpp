#include "Classes/UI/Task/RewardAllFrame.h"

#include "Classes/DBC/StaticDB_RewardTask.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Tools/AddReward.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Task/BountyRewards.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "uitoolkit/D_Canvas.h"

void RewardAllFrame::_initUI() {
    Click("CanvasFrame.ExitBtn", [this] {
        Close(false);
        TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Bounties);
    });
}

void RewardAllFrame::RefreshGetAllReward(const std::vector<u16>& tasks) {
    constexpr size_t InARow = 5;
    constexpr u16 Chime = 1042;
    std::vector<TypeResInfoBig> sums;
    for (u16 task : tasks) {
        const T_RewardTaskInfo* info = StaticDB::GetRewardTaskInfo(task);
        if (!info) continue;
        for (const TypeResInfoBig& reward : RewardsOf(*info)) AddReward(sums, reward);
    }
    if (!IsShow()) {
        FrameManager::m_pThis->PopToMain();
        if (StepManager::m_pThis->IsGuide()) StepManager::m_pThis->Pause();
        Show();
    }
    const auto second = sums.begin() + std::min(sums.size(), InARow);
    const auto end = sums.begin() + std::min(sums.size(), 2 * InARow);
    Rewards("CanvasFrame.AllItem", {sums.begin(), second}, {.gap = 12, .centred = true});
    Rewards("CanvasFrame.MoreItems", {second, end}, {.gap = 12, .centred = true});
    AudioManager::m_pThis->PlayEffect(Chime);
}
