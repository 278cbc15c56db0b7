/*
 * Sends the season pass's requests and passes the answers to Player_BattlePass, which also
 * supplies the guide's state for a task claim. The pass number tells the season pass from others
 * and travels in most requests as a single byte. Claiming a task also depends on the open tab of
 * the task screen.
 */
#include "Classes/Net/NetCenter/BattlePassHandler.h"

#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/BattlePass/BPTaskFrame.h"

void RequestBattlePassInfo() { sendQuestion(MSG_REQUEST_BATTLEPASSINFO{.edition = g_GameID}); }
void RequsetNewBPInfo() { sendQuestion(Mine<3919, 16>{}); }
void RequsetBPLevelBuy(int levels, int pass) { send(MSG_REQUEST_BPLEVELBUY{.levels = u16(levels), .pass = u8(pass)}); }
void RequestBPStarReward(int daily, int pass) {
    send(MSG_REQUEST_BPSTARREWARD{.daily = daily, .pass = pass}, {}, Way::Now);
}

void RequestBPTask(int task, int group, int pass) {
    const int tab = BPTaskFrame::m_pThis->GetTab();
    // Tabs 1 to 4 are stages and are sent as they are: tab 3 gives stage 3, tab 5 gives 0.
    const bool isStage = tab >= 1 && tab <= 4;
    // Only the guide claims a task without an id, even after its story was broken off.
    const bool isOfGuide = !task || StepManager::m_pThis->GetCurrent() == Guide_BattlePass;
    // Once isGuideDone is set, even a claim with task 0 goes out as unguided.
    const bool isGuided = isOfGuide && !Player_BattlePass::m_pThis->GetBPInfo().isGuideDone;
    // Either the task's reward or a new record of the whole pass settles this request.
    send(MSG_REQUEST_BPTASK{.task = task,
                            .isGuided = u8(isGuided),
                            .group = u8(group),
                            .stage = u8(isStage ? tab : 0),
                            .pass = u8(pass)},
         answeredBy<3907, 3920>);
}

// The method is named in full here; mind its three t's.
RESP_TO(3920, RespNewBPInfo, Player_BattlePass, Server_RespBatttlePassDB);
RESP(3918, BPLevelBuy, Player_BattlePass);
RESP(3905, BPStarReward, Player_BattlePass);
RESP(3907, BPTask, Player_BattlePass);
RESP(3913, BPBuyVip, Player_BattlePass);
RESP(3916, BPBuySVip, Player_BattlePass);
RESP(3926, BPCrystalDiamondBuy, Player_BattlePass);
RESP(3928, BPShop, Player_BattlePass);
