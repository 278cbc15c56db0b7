/*
 * Lists the dispute's tasks with their progress and lets the player claim the rewards. Refresh
 * binds the whole table again, and _fill reads progress and claims from Player_PT, so a claimed
 * task changes its look only with the next Refresh.
 */
#include "Classes/UI/Dispute/PTTaskFrame.h"

#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Tools/AddReward.h"

void PTTaskFrame::_initUI() {
    Click("#ButtonClose", [this] { Close(true); });
    m_tasks.Bind(this, "#List", &PTTaskFrame::_fill);
}

void PTTaskFrame::_initData() { Refresh(); }

bool PTTaskFrame::KeyBackClick() {
    if (!IsShow()) return false;
    Close(false);
    return true;
}

void PTTaskFrame::Refresh() {
    if (!IsShow()) return;
    std::vector<const T_PTerritoryTask*> tasks;
    // The rows and their click handlers keep these pointers into the static table, not copies of
    // the tasks.
    for (const T_PTerritoryTask& task : StaticDB::GetPTerritoryTasks()) tasks.push_back(&task);
    m_tasks.BindItemDatas(tasks, true);
}

void PTTaskFrame::_fill(D_Canvas& cell, const T_PTerritoryTask* task) {
    constexpr int FirstDescription = 194714, Take = 959633;
    constexpr float Gap = 20;
    // Capped for the label: 7 of 5 shows as (5/5). The button below still works with the capped
    // value, as it equals the goal once that is reached.
    const int progress = std::min(Player_PT::GetProgress(task->group), task->Parameter);
    const bool isClaimed = Player_PT::IsClaimed(task->Order);
    cell.TextId("LabelDes", FirstDescription + task->group, task->Parameter);
    cell.Rewards("RewardList", FirstOf(task->rewards, 6), {.gap = Gap});
    cell.Visible({{"ImgGet", isClaimed}, {"BtnGet", !isClaimed}, {"LabelCount", !isClaimed}});
    cell.Text("LabelCount", "(%d/%d)", progress, task->Parameter);
    if (cell.GetControl("BtnGet.Label")) cell.TextId("BtnGet.Label", Take);
    cell.Enable("BtnGet", progress >= task->Parameter);
    cell.Click("BtnGet", [task] {
        // The request goes out only if the check accepts the rewards.
        if (CItemMgr::m_pThis->CheckAddRewardValidTip(task->rewards)) RequestPTerritoryTaskReward(task->Order);
    });
}
