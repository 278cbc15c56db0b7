#pragma once
#include "Classes/Logic/Tools/Mivak.h"
#include "Classes/Net/Record.h"

class CNetClient;
union MSG_RESP_WEAKNETLOGIN;

enum E_GameSrvConnetState : i32 {
    GameSrv_None,          // no game-server session
    GameSrv_Connecting,    // also: the weak-network login was sent
    GameSrv_Connected,     // queued requests are sent
    GameSrv_Reconnecting,  // a new connection is tried once a second
};
extern E_GameSrvConnetState g_GameSrvConnetState;
extern bool g_WeakNetSwitch;  // silent connections may be taken up in place
extern bool g_IsPassActive;   // set by a handler whose message is no sign of an active server
extern u8 g_ReConnectNum;     // attempts: to take up the connection, or to log in again
extern std::unique_ptr<CNetClient> g_pNetClient;

using SessionKey = std::array<char, 12>;

// Numbers, enciphers, queues, sends and resends the requests, and hands received messages to their handlers.
class NetMessage {
  public:
    static NetMessage* Instance();
    void Init();
    void SetIPv6DomainName(const std::string& domain) { m_ipv6Domain = domain; }

    bool LoginConnect(const std::string& host, int port);
    bool GameSrvConnect(const std::string& host, int port);
    void CloseConnect();
    // The game server accepted the login: the requests start anew, enciphered with its key.
    void StartSession(const SessionKey& key);
    // The server refused the login: that it closes the connection then is no news.
    void SetRefused() { m_refused = true; }
    bool IsRefused() const { return m_refused; }

    bool SendNetMessage(const MsgHead& message, bool sendNow);
    void OnUnsent(std::function<void(const MsgHead&)> hear) { m_unsent = std::move(hear); }  // without a connection
    bool IsQueued(u16 request) const;  // it hasn't left, or goes once more
    u32 GetSeqId() const { return m_sequence + 1; }
    void DealSendMessage(int count);  // or half the queue, if that is more
    void DoRequestActive();           // keeps the session alive while the game is in the background

    // Once a frame: reads, hands out up to the budget or a fifth of what waits, then sends.
    void NetMessageProcess(int budget);

    void CheckWeakNet(int elapsed);  // once a second; milliseconds
    void Server_RespWeakNetLogin(MSG_RESP_WEAKNETLOGIN* message);

  private:
    struct Request {
        u32 sequence;
        std::string bytes;
    };
    bool _connect(const std::string& host, int port);
    void _reset();
    void _tryReconnect(int elapsed);
    bool _queueMissing(u32 received);
    void _giveUp();

    Mivak m_cipher;
    SessionKey m_sessionKey{};
    u32 m_sequence = 0;  // of the last request
    std::deque<Request> m_queue, m_sent;
    std::string m_ipv6Domain;
    int m_waited = 0;  // milliseconds without a connection
    bool m_refused = false;
    std::function<void(const MsgHead&)> m_unsent;
};
