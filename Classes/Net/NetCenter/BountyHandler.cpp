/*
 * Sends the requests of the bounty board and passes the answers on. Most requests are settled by a
 * fresh list of bounties (1914), a claimed reward by an update (1916). That update serves more
 * than the board: its kind decides whether the bounties, a battle pass, the tower pass or the
 * journey takes the tasks. Donated soldiers are answered to Player_Soldier, not to the board's
 * screen.
 */
#include "Classes/Net/NetCenter/BountyHandler.h"

#include <span>

#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Towers/Player_TowerPass.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "Classes/UI/Task/RewardAlertFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "platform/Track.h"

void RequestGainbattletaskaward(u16 task, bool all) {
    // Task ids are u16 but the field is an i32, so -1 cannot be mistaken for a task: 7 is sent as
    // 7, "all" as -1.
    send(MSG_REQUEST_GAINBATTLETASKAWARD{.task = all ? -1 : task}, answeredBy<1916>);
}
void RequestSpeedbattletask(u16 task) { send(MSG_REQUEST_SPEEDBATTLETASK{.task = task}, answeredBy<1914>); }
void RequestRefreshbattletask() { send<1921, 8>(answeredBy<1914>); }
void RequestDonateresourcetask(u16 task) { send(MSG_REQUEST_DONATERESOURCETASK{.task = task}, answeredBy<1914>); }
void RequestDonatesoldiertask(u16 task, int count, const DonateSoldier* soldiers) {
    // Has to come before the span, which would turn a negative count into a huge length.
    if (!task || count <= 0 || !soldiers) return;
    // The request has room for five entries.
    const std::span donated(soldiers, count);
    MSG_REQUEST_DONATESOLDIERTASK request{.task = task};
    request.donated(donated);
    send(request);
}
void RequestBattletaskguide() {
    send<1926, 8>(answeredBy<1914>);
    // Both goals are reported when the request is sent, without waiting for the server's answer.
    NC::Notify(Track::BountyBoardRepaired);
    NC::Notify(Track::BountyBoardGoal);
}
void RequestGoSendGetTask(i16 version) { send(MSG_REQUEST_GOSENDGETTASK{.version = version}, answeredBy<1914>); }
void RequestSpeedBattlTaskByAds(u16 task) { send(MSG_REQUEST_SPEEDBATTLTASKBYADS{.task = task}, answeredBy<1914>); }

// ---- answers

RESP_TO(1914, RespExtBattletaskInfo, TaskCollectionFrame, SetExtBattletaskInfo);
RESP_TO(1922, RespRemainTimeTaskAward, TaskCollectionFrame, RemainTimeTaskAward);
RESP_TO(1964, RespGetTaskRandomReward, RewardAlertFrame, ShowCompleteTaskBox);
RESP_TO(1925, RespDonateSoldierTask, Player_Soldier, DonateSoldierTask);

HANDLER(1916, RespUpdateBattleTaskInfo, MSG_RESP_UPDATEBATTLETASK) {
    // Updates the tasks one by one but notifies once, after the last, so that listeners see them
    // all changed.
    const auto updatePass = [&](int pass) {
        for (const ExtBattleTask& task : m->tasks()) Player_BattlePass::m_pThis->UpdateBPTask(pass, task);
        NC::Notify(BattlePassChanged);
    };
    switch (m->kind) {
        case 0:
            return TaskCollectionFrame::m_pThis->UpdateBattleTaskInfo(m);
        case 1:
            // Kinds 1 to 3 differ only in where the pass number comes from: fixed at 0, read from
            // the message, or fixed at 5.
            return updatePass(0);
        case 2:
            return updatePass(m->passKind);
        case 3:
            return updatePass(5);
        case 4:
        case 5:
            return my<Player_TowerPass>()->UpdatGCSBPTaskInfo(m);
        // The tower pass gets the whole record and can tell kind 4 from 5 itself. Kinds above 6
        // are ignored.
        case 6:
            return my<Player_Journey>()->UpdatGCSELTaskInfo(m);
    }
}
