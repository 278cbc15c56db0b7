// What is paid for on the board of bounties, and in the first seven days.
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_SevenDay.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"

static TaskCollectionFrame* tasks() { return TaskCollectionFrame::m_pThis; }

static const PayTypes s_payments({
    {PayAlert_FinishTask, {.parameters = 1, .pay = [](auto& order) { tasks()->DoQuickFinishTask(order[0]); }}},
    {PayAlert_RefreshTasks, {.pay = [](auto&) { tasks()->DoRefreshbattletask(); }}},
    {PayAlert_DonateResource, {.parameters = 1, .pay = [](auto& order) { tasks()->DoDonateResource(order[0]); }}},
    {PayAlert_OpenTaskReward, {.pay = [](auto&) { tasks()->DoGoOpenRewardTask(); }}},
    {PayAlert_GainTargetTask,
     {.parameters = 2,
      .pay = [](auto& order) { Player_SevenDay::m_pThis->MyRequestGainTargetTaskAward(order[0], order[1]); },
      .showsCaller = true}},
});
