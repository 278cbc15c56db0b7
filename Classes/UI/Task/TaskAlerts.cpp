/*
 * Describes the dialogs about tasks in one static table: what each says and, where it has an
 * action, what its OK does. A dialog is opened with a list of numbers, and the functions here read
 * them by position, so callers must keep to that order. The actions pass the work on to
 * TaskCollectionFrame, the payment dialog or a request to the server.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Prices.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Common/AlertType.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"

static void donate(const T_AlertArguments& a) {
    if (a.count() == 3) TaskCollectionFrame::m_pThis->DoDonateResource(a[0]);
}

static std::string wanted(const T_AlertArguments& a) {
    // a[2] is the id of the text and a[1] the amount. A text with a '%' takes the amount there,
    // any other gets it at its end, as in "Wanted: " and 5 giving "Wanted: 5".
    const std::string text = GetTextInfo(a[2]);
    return text.find('%') == text.npos ? text + std::to_string(a[1]) : FormatText(text, {a[1]});
}

static void refresh(const T_AlertArguments& a) {
    if (!CItemMgr::m_pThis->CheckUseItemValid(ItemId_TaskPotion))
        FunctionHelp::WantToDo(Help_Item, ItemId_TaskPotion, a.caller);
}

static void openRewardTask() {
    // Money that equals the price exactly is enough; with less, the payment dialog opens instead.
    if (GetMainPlayer()->GetMoney() >= Prices::NewBounties)
        TaskCollectionFrame::m_pThis->DoGoOpenRewardTask();
    else
        PayAlertFrame::m_pThis->DoPay(Pay_Money, Prices::NewBounties, PayAlert_OpenTaskReward, {}, nullptr);
}

static E_AlertEnd giveShards(const T_AlertArguments& a) {
    // With another number of arguments, nothing is sent and the dialog ends normally.
    if (a.count() != 3) return End_Normal;
    RequestConsortiaPresent(1, a[1]);
    return End_ShowCaller;
}

static std::string shardsHeld(const T_AlertArguments&) {
    return FormatText(GetTextInfo(34970), {GetMainPlayer()->GetHeroClip()});
}
static std::string shardsToGive(const T_AlertArguments& a) {
    return FormatText(GetTextInfo(40155), {a[1], GetMainPlayer()->GetHeroClip()});
}

static const AlertTypes s_alerts({
    {Alert_DonateForTask, {.parameters = 3, .message = wanted, .ok = donate}},
    {Alert_UpdateTasks, {.parameters = 1, .message = [](auto& a) { return GetTextInfo(a[0] ? 40091 : 40072); }}},
    {Alert_RefreshTasks,
     {.text = 40092, .title = 40064, .spend = {ItemId_TaskPotion, 34158}, .countsDown = true, .ok = refresh}},
    {Alert_OpenRewardTask, {.text = 40901, .ok = openRewardTask}},
    {Alert_GetHeroShards, {.parameters = 3, .message = shardsHeld, .end = End_ShowCaller}},
    {Alert_GiveHeroShards, {.parameters = 3, .message = shardsToGive, .ok = giveShards}},
});
