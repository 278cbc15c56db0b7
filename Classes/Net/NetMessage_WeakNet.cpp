// Resumes a connection that fell silent: a new connection proves that it continues the same session, and the requests
// that the server missed are sent again.
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/CNetClient.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConnectionHandler.h"
#include "Classes/Net/NetCenter/LoginHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Net/PendingAnswer.h"
#include "Classes/Net/SessionEvents.h"

// Milliseconds.
constexpr int LongestReconnect = 20'000, LongestAnswer = 10'000;

void NetMessage::CheckWeakNet(int elapsed) {
    if (g_GameSrvConnetState != GameSrv_Connecting && g_GameSrvConnetState != GameSrv_Reconnecting) return;
    m_waited += elapsed;
    if (g_GameSrvConnetState == GameSrv_Reconnecting)
        _tryReconnect(elapsed);
    else if (m_waited >= LongestAnswer)
        _giveUp();
}

void NetMessage::_tryReconnect(int elapsed) {
    constexpr int MostAttempts = 20;
    g_ReConnectNum += elapsed >= 20'000 ? 15 : std::max(elapsed / 1000, 1);  // time away counts as attempts
    if (g_ReConnectNum > MostAttempts || m_waited >= LongestReconnect) return _giveUp();
    if (m_whenConnected) return;  // the last attempt is still under way
    if (g_pNetClient) g_pNetClient->Process();
    if (g_pNetClient && g_pNetClient->GetMsgCount()) return;  // messages that have arrived aren't sent again

    g_pNetClient = std::make_unique<CNetClient>();
    _open(g_gameServer.host, g_gameServer.port, 1, [this](bool isConnected) {
        if (!isConnected) return;
        g_GameSrvConnetState = GameSrv_Connecting;
        g_ReConnectNum = 0;
        m_waited = 0;
        ResumeSession(m_sessionKey);
    });
}

void NetMessage::_giveUp() {
    m_whenConnected = nullptr;
    g_GameSrvConnetState = GameSrv_None;
    m_waited = 0;
    DoConnectClose();
}

void NetMessage::Server_RespWeakNetLogin(MSG_RESP_WEAKNETLOGIN* message) {
    if (g_GameSrvConnetState != GameSrv_Connecting) return;
    if (message->result != 0 || !_queueMissing(message->sequence)) return _giveUp();
    g_GameSrvConnetState = GameSrv_Connected;
    m_waited = 0;
    if (Awaited::HasLost(message->sequence)) {
        SendRest();        // what the player has done meanwhile counts
        Awaited::Clear();  // a sign of life in the same frame isn't their answer
        return _giveUp();
    }
    Awaited::Resume(message->sequence);
    PendingAnswer::Resume(message->sequence);
    my<Player_Attack>()->SetAttackMode(Pending_None);  // the answer may be lost, so the player can ask again
    NC::Notify(SessionResumed);
    DealSendMessage(3);
}

// Puts the requests after the last received one back into the queue. False if some of them are no longer kept, or if
// the server has lost count, as one that was started anew: it would carry out all of them again.
bool NetMessage::_queueMissing(u32 received) {
    if (received >= m_sequence) return received == m_sequence;
    if (!received) return false;
    while (!m_sent.empty()) {
        if (m_sent.back().sequence > received) m_queue.push_front(std::move(m_sent.back()));
        m_sent.pop_back();
    }
    return !m_queue.empty() && m_queue.front().sequence == received + 1;
}

AtResume::AtResume(u16 request, void (*run)()) {
    NC::AddListener(SessionResumed, this, [=] {
        if (!NetMessage::Instance()->IsQueued(request)) run();
    });
}
