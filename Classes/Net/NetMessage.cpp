/*
 * Runs the connection to the server: opening it, queueing and enciphering requests, and handing
 * arrived messages to their handlers. _connect() replaces the client and reports the outcome once
 * through a callback; StartSession() then sets the key. SendNetMessage() enciphers a request and
 * queues it, and DealSendMessage() moves it to the socket and keeps a copy in m_sent.
 * NetMessageProcess() drives all this: it reads, dispatches and then sends. Callbacks and handlers
 * may close or replace g_pNetClient, so it has to be tested again after them.
 */
#include "Classes/Net/NetMessage.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/BattleAnswers.h"
#include "Classes/Net/CNetClient.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConnectionHandler.h"
#include "Classes/Net/PendingAnswer.h"
#include "Classes/Stage.h"
#include "map/ActionManager.h"

E_GameSrvConnetState g_GameSrvConnetState;
bool g_WeakNetSwitch, g_IsPassActive;
u8 g_ReConnectNum;
// Null while there is no connection; _connect() replaces it and CloseConnect() frees it.
std::unique_ptr<CNetClient> g_pNetClient;

namespace {

// A battle at fourfold speed sends up to four a second, and a silent line is noticed after up to fifty seconds.
constexpr size_t KeptForResend = 300;

// The login's own messages are sent at once and without encryption, in any state.
bool isPlain(u16 id) { return std::ranges::count(std::array{502, 503, 539, 551, 562, 3000}, id) > 0; }

// False if no feature handles the message.
bool dispatch(const char* message) {
    MsgHead head;
    std::memcpy(&head, message, sizeof head);
    const Route::Handler run = findRoute(head.id);
    if (!run) return false;
    // Awaited hears of each routed message before its handler runs, even of a late battle answer
    // that the handler never gets.
    Awaited::Arrived(*reinterpret_cast<const MsgHead*>(message));
    if (!GetMainPlayer()->IsLogined()) Stage::m_pThis->SetConnected(true);
    // Cleared before each handler, which may set it to keep its message from counting as activity
    // in NetMessageProcess().
    g_IsPassActive = false;
    if (!BattleAnswers::IsLate(head.id)) run(message);
    return true;
}

}  // namespace

NetMessage* NetMessage::Instance() {
    static NetMessage message;
    return &message;
}

// Also clears what _reset() leaves alone: the IPv6 domain, which _connect() still needs after its
// reset, and the sequence.
void NetMessage::Init() {
    m_ipv6Domain.clear();
    m_sequence = 0;
    _reset();
}

void NetMessage::_reset() {
    m_queue.clear();
    m_sent.clear();
    Awaited::Clear();
    g_GameSrvConnetState = GameSrv_None;
    m_waited = 0;
    m_refused = false;
    // A callback still waiting is dropped without being called.
    m_whenConnected = nullptr;
}

void NetMessage::_connect(const std::string& host, int port, Connected done) {
    constexpr int Patience = 3;
    // Has to come before _open(), as it would otherwise discard the new callback.
    _reset();
    g_pNetClient = std::make_unique<CNetClient>();
    g_pNetClient->SetIPv6DomainName(m_ipv6Domain);
    _open(host, port, Patience, std::move(done));
}

void NetMessage::_open(const std::string& host, int port, int timeoutSeconds, Connected done) {
    g_pNetClient->SetHost(host, port);
    g_pNetClient->Connect(timeoutSeconds);
    m_whenConnected = std::move(done);
    // If the attempt is already over, done runs before _open() returns.
    _tellConnected();
}

// Whoever hears it may begin the next connection.
void NetMessage::_tellConnected() {
    if (!m_whenConnected || g_pNetClient->IsConnecting()) return;
    // The member is emptied before the call, so each callback runs once and one set by a new
    // connection is not overwritten.
    std::exchange(m_whenConnected, nullptr)(g_pNetClient->GetStatus() == CNetClient::Connected);
}

void NetMessage::LoginConnect(const std::string& host, int port, Connected done) {
    _connect(host, port, std::move(done));
}

void NetMessage::GameSrvConnect(const std::string& host, int port, Connected done) {
    _connect(host, port, [done = std::move(done)](bool isConnected) {
        // Set before done runs, so that requests sent from it can leave the queue at once. A login
        // connection stays at GameSrv_None, where only plain messages go out.
        if (isConnected) g_GameSrvConnetState = GameSrv_Connected;
        done(isConnected);
    });
}

void NetMessage::CloseConnect() {
    g_pNetClient.reset();
    _reset();
}

void NetMessage::StartSession(const SessionKey& key) {
    m_cipher.InitializeK(key.data());
    m_sessionKey = key;
    m_sequence = 0;
    PendingAnswer::BeginSession();
    // Queued requests are already enciphered with the earlier key, so they cannot go into the new
    // session.
    m_queue.clear();
    m_sent.clear();
}

// True means accepted, not delivered. Without a client the message goes to m_unsent, if that is
// set. Plain messages skip the queue, the cipher and the sequence.
bool NetMessage::SendNetMessage(const MsgHead& message, bool sendNow) {
    if (!g_pNetClient && m_unsent) m_unsent(message);
    if (!g_pNetClient) return false;
    if (isPlain(message.id)) return g_pNetClient->SendMsg(&message, message.length);

    std::string bytes(reinterpret_cast<const char*>(&message), message.length);
    // The head stays readable, and IsQueued() relies on that. The length must be at least that of
    // the head, or the subtraction wraps round.
    m_cipher.Encipher(bytes.data() + sizeof(MsgHead), bytes.size() - sizeof(MsgHead));
    m_queue.push_back({++m_sequence, std::move(bytes)});
    // Sends the whole queue, not just this request, so the order is kept.
    if (sendNow) DealSendMessage(static_cast<int>(m_queue.size()));
    return true;
}

bool NetMessage::IsQueued(u16 request) const {
    return std::ranges::any_of(m_queue, [=](const Request& queued) {
        return reinterpret_cast<const MsgHead*>(queued.bytes.data())->id == request;
    });
}

void NetMessage::DealSendMessage(int count) {
    if (g_GameSrvConnetState != GameSrv_Connected || !g_pNetClient) return;
    // Sends at least half the queue, so a backlog shrinks quickly: with 40 queued and a count of
    // 10, 20 go out. With one queued and a count of 0, none does.
    for (count = std::max<int>(count, m_queue.size() / 2); count > 0 && !m_queue.empty(); --count) {
        g_pNetClient->SendMsg(m_queue.front().bytes.data(), m_queue.front().bytes.size());
        m_sent.push_back(std::move(m_queue.front()));
        m_queue.pop_front();
        // Beyond 300 the oldest request is forgotten.
        if (m_sent.size() > KeptForResend) m_sent.pop_front();
    }
}

// What the player was granted while he was away, as for a watched video, he gets in the next session. What has arrived
// is read first: closing a connection over unread bytes would take back what was just sent.
void NetMessage::SendRest() {
    if (g_pNetClient) g_pNetClient->Process();
    DealSendMessage(static_cast<int>(m_queue.size()));
}

void NetMessage::DoRequestActive() {
    if (g_GameSrvConnetState != GameSrv_Connected || !GetMainPlayer()->IsLogined()) return;
    RequestActive();
    Stage::m_pThis->SetRequestActive();
}

void NetMessage::NetMessageProcess(int budget) {
    if (!g_pNetClient) return;
    g_pNetClient->Process();
    _tellConnected();
    // The callback may have closed the connection.
    if (!g_pNetClient) return;
    bool active = false;
    char message[LongestMessage];
    // Handles at least a fifth of what waits: with 100 messages and a budget of 10, that is 20.
    for (int left = std::max(budget, g_pNetClient->GetMsgCount() / 5); left > 0; --left) {
        if (!g_pNetClient->PickMsg(message)) break;
        m_isHandling = true;
        if (dispatch(message) && !g_IsPassActive) active = true;
        m_isHandling = false;
        if (!g_pNetClient) return;  // a handler ended the connection
        // When this returns false, the remaining messages wait for the next call.
        if (!Kq_SAME_NAME::ActionManager::GetInstance()->DoLoadingHeroAction()) break;
    }
    // Messages that came before the line closed have been handled by now, but nothing more is
    // sent; the queue keeps its requests.
    if (g_pNetClient->GetStatus() == CNetClient::Closed) return;
    if (active) Stage::m_pThis->SetRequestActive();
    DealSendMessage(budget);
}
