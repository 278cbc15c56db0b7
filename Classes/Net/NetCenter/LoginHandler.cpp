/*
 * Logs the client in to two servers, one after the other. The login server gets the access key and
 * answers 504 with the game server's address and a ticket, both stored before the connection is
 * opened. RequestGameServerLogin then sends that ticket, so it has to follow a 504, and an
 * accepted 505 starts the session and asks to enter the game. Refusals lead to an alert or a
 * countdown, whose seconds and start time are shared through globals.
 */
#include "Classes/Net/NetCenter/LoginHandler.h"

#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Stage.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "engine/Format.h"
#include "localdata/VersionManager.h"
#include "platform/PlatformImpl.h"

ServerAddress g_gameServer;
u8 g_btReConnectTime;
engine::TimeStamp g_ReConnectWaitTime;

namespace {

std::string s_ticket;  // from the login server, for the game server
int s_refusals;        // since the last countdown
bool s_isAsked;  // true while a login is awaited: an answer at another time would load the game anew in the midst of a
                 // battle

int clientVersion() { return Version_StrToInt(VersionManager::m_pThis->GetVersion()); }

void startReconnectCountdown() {
    constexpr int Seconds = 5;
    s_refusals = 0;
    g_btReConnectTime = Seconds;
    Stage::m_pThis->SetConnected(false);
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    AlertFrame* alert = AlertFrame::m_pThis;
    alert->Show(Alert_ReconnectCountdown, true);
    alert->SetTip(engine::format("%s(%d)", GetTextInfo(31639), Seconds));
    alert->SetGrayBtn(true);
    g_ReConnectWaitTime = engine::Director::instance()->now();
}

void enterSession(const std::string& keyText) {
    PlatformImpl::getInstance()->ClearNotification();
    GameLogic::m_pThis->SetGameState(State_Loading);
    SessionKey key{};
    // Copies no more than the key holds and adds no terminator; a shorter text leaves the rest of
    // the key zero.
    keyText.copy(key.data(), key.size());
    // Has to come before the request to enter the game, the first message that the session counts.
    NetMessage::Instance()->StartSession(key);
    send(MSG_REQUEST_ENTERGAME{.language = g_Lang});
    GameLogic::m_pThis->CheckShopInfoInfo();
}

// A login has no sequence id: sessions count what follows it.
template <class Request>
void login(Request request) {
    request.head = {Request::kLength, Request::kIds[0]};
    request.me = myUserId();
    sendMessage(request.head, Way::Queued);
}

}  // namespace

void RequestClientLogin() {
    MSG_REQUEST_CLIENTLOGIN request{.version = clientVersion(), .edition = g_GameID};
    request.key(AuthManager::m_pThis->m_accessKey);
    login(request);
}

void RequestGameServerLogin() {
    s_isAsked = true;
    MSG_REQUEST_GAMESERVERLOGIN request{
        .version = clientVersion(), .edition = g_GameID, .clientSign = g_nClientSign, .clientSign2 = g_nClientSign2};
    request.ticket(s_ticket);
    login(request);
}

void ResumeSession(const SessionKey& key) { login(MSG_REQUEST_WEAKNETLOGIN{.key = key}); }

HANDLER(504, RespLoginServerValidate, MSG_RESP_LOGINSERVERVALIDATE) {
    g_gameServer = {m->address(), static_cast<int>(m->port)};
    // A host name replaces address and port together, since it comes with a port of its own.
    if (!m->name().empty()) g_gameServer = {m->name(), m->namePort};
    s_ticket = m->ticket();
    GameLogic::m_pThis->ConnectGameSrv();
}

RESP_TO(533, RespClientLogin, GameLogic, RespClientLogin);

HANDLER(505, RespGameServerLoginResp, MSG_RESP_GAMESERVERLOGIN) {
    enum { Accepted = 0, TryLater = 2, Closed = 8 };
    if (m->result == Accepted) {
        // Clears the flag while testing it, so a second acceptance of the same login does nothing.
        if (std::exchange(s_isAsked, false)) enterSession(m->key());
        return;
    }
    NetMessage::Instance()->SetRefused();
    // The first four refusals of other kinds show their result code; the fifth finds s_refusals at
    // 4 and starts the countdown, which sets the count back to 0. TryLater starts it at once, and
    // Closed is not counted.
    constexpr int MostRefusals = 4;
    if (m->result == Closed)
        AlertFrame::m_pThis->Show(Alert_ServerClosed, true);
    else if (m->result == TryLater || s_refusals >= MostRefusals)
        startReconnectCountdown();
    else {
        ++s_refusals;
        AlertFrame::m_pThis->Show(Alert_LoginRefused, std::vector<int>{m->result});
    }
}
