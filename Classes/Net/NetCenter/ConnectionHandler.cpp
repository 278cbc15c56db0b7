/*
 * Tells the server that the client is running, takes the server's time from the answer, and
 * decides what follows when the connection ends. A silent connection switches to reconnecting if
 * g_WeakNetSwitch allows it. Otherwise DoConnectClose resets the steps and either logs in again by
 * itself or alerts the player.
 */
#include "Classes/Net/NetCenter/ConnectionHandler.h"

#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/NoticeHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"

void RequestActive() { send<1003, 8>({}, Way::Now); }

HANDLER(1004, RespActive, ActiveAnswer) { Stage::m_pThis->SetServerTime(m->serverTime, m->value); }

RESP_TO(552, RespWeakNetLogin, NetMessage, Server_RespWeakNetLogin);

// Only a connection that fell silent is resumed; a connection that was closed ends the session.
HANDLER(11, RespConnectClose) {
    if (!m && g_WeakNetSwitch && g_GameSrvConnetState == GameSrv_Connected) {
        g_GameSrvConnetState = GameSrv_Reconnecting;
        g_ReConnectNum = 0;
        return;
    }
    DoConnectClose();
}

void DoConnectClose() {
    // Comes before the reset, which would drop the steps of a session that is just being resumed.
    if (g_GameSrvConnetState == GameSrv_Reconnecting) return;
    GameLogic* logic = GameLogic::m_pThis;
    AlertFrame* alert = AlertFrame::m_pThis;
    StepManager::m_pThis->ResetAll();
    logic->SetConSrvStep(ConSrv_Idle, false);
    if (NetMessage::Instance()->IsRefused() || alert->IsShown(Alert_Disconnected)) return;

    constexpr int LoginsByItself = 3;
    const bool countsDown = alert->IsShown(Alert_ReconnectCountdown);
    // Before the player is logged in, counts of 0, 1 and 2 each start another login. At 3 the
    // alert appears instead, and the count starts again from 0.
    if (g_ReConnectNum < LoginsByItself && !GetMainPlayer()->IsLogined() && !countsDown) {
        ++g_ReConnectNum;
        logic->ReloadGame();
        logic->ConnectLoginSrv();
        return;
    }
    g_ReConnectNum = 0;
    if (countsDown) return;
    alert->Show(Alert_Disconnected, {}, nullptr, GetLastWords());
    if (InterludeFrame::m_pThis.existing() && InterludeFrame::m_pThis->IsShow()) InterludeFrame::m_pThis->PlayEnd(0.3f);
}
