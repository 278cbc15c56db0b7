// Purchases on the board of bounties, and in the first week.
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Task/Player_SevenDay.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"

// Looked up anew at each use, so the lambdas below reach the frame when a purchase is paid for,
// not when the static table is built.
static TaskCollectionFrame* tasks() { return TaskCollectionFrame::m_pThis; }

// With the battle pass the text is fixed and takes nothing from the order. Without it, SayOfOrder
// returns a callable, which is called here at once; the row for PayAlert_RefreshTasks stores such
// a callable directly as its message.
static std::string finishQuickly(const T_PayOrder& order) {
    constexpr int WithPass = 128027;
    return Player_GameSystem::m_pThis->IsBattlePassVIP() ? GetTextInfo(WithPass) : SayOfOrder(40063, 1, 2)(order);
}

// The indexes read in `pay` must match the order in which the opener of the purchase passes its
// values.
static const PayTypes s_payments({
    {PayAlert_FinishTask,
     {.title = 40062,
      .message = finishQuickly,
      .values = 3,
      .parameters = 1,
      .video = 11,
      .pay = [](auto& order) { tasks()->DoQuickFinishTask(order[0]); }}},
    {PayAlert_RefreshTasks,
     {.title = 40064,
      .message = SayOfOrder(40065, 0),
      .values = 1,
      .pay = [](auto&) { tasks()->DoRefreshbattletask(); }}},
    {PayAlert_DonateResource,
     {.parameters = 1, .waits = 3, .pay = [](auto& order) { tasks()->DoDonateResource(order[0]); }}},
    {PayAlert_OpenTaskReward, {.pay = [](auto&) { tasks()->DoGoOpenRewardTask(); }}},
    {PayAlert_GainTargetTask,
     {.text = 219,
      .parameters = 2,
      .pay = [](auto& order) { Player_SevenDay::m_pThis->MyRequestGainTargetTaskAward(order[0], order[1]); },
      .showsCaller = true}},
});
