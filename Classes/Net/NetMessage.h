#pragma once
#include "Classes/Logic/Tools/Mivak.h"
#include "Classes/Net/Record.h"

class CNetClient;
union MSG_RESP_WEAKNETLOGIN;

enum E_GameSrvConnetState : i32 {
    GameSrv_None,          // no game-server session
    GameSrv_Connecting,    // also while the login of a resumed connection is under way
    GameSrv_Connected,     // queued requests are sent
    GameSrv_Reconnecting,  // a new connection is tried once a second
};
extern E_GameSrvConnetState g_GameSrvConnetState;
extern bool g_WeakNetSwitch;  // silent connections are resumed instead of ending the session
extern bool g_IsPassActive;   // set by a handler whose message doesn't prove that the server is active
extern u8 g_ReConnectNum;     // attempts to resume the connection, or to log in again
extern std::unique_ptr<CNetClient> g_pNetClient;

using SessionKey = std::array<char, 12>;

// Numbers, enciphers, queues, sends and resends the requests, and hands received messages to their handlers.
class NetMessage {
  public:
    static NetMessage* Instance();
    void Init();
    void SetIPv6DomainName(const std::string& domain) { m_ipv6Domain = domain; }

    // `done` is called when the connection stands or has failed, at once or in a later frame; never when another one
    // was begun meanwhile, or all were closed.
    using Connected = std::function<void(bool isConnected)>;
    void LoginConnect(const std::string& host, int port, Connected done);
    void GameSrvConnect(const std::string& host, int port, Connected done);
    void CloseConnect();
    // The game server accepted the login: the requests start anew, enciphered with its key.
    void StartSession(const SessionKey& key);
    // The server refused the login, so the player isn't told when it closes the connection.
    void SetRefused() { m_refused = true; }
    bool IsRefused() const { return m_refused; }

    bool SendNetMessage(const MsgHead& message, bool sendNow);
    // `hear` gets the requests that can't be sent for lack of a connection.
    void OnUnsent(std::function<void(const MsgHead&)> hear) { m_unsent = std::move(hear); }
    bool IsQueued(u16 request) const;  // true until the request is sent, also if it has to be sent again
    u32 GetSeqId() const { return m_sequence + 1; }
    void DealSendMessage(int count);  // sends `count` requests, or half the queue if that is more
    void SendRest();                  // before the connection is closed
    void DoRequestActive();           // keeps the session alive while the game is in the background

    bool IsHandling() const { return m_isHandling; }  // true while a message runs its handler

    // Runs once a frame: reads, handles up to `budget` messages or a fifth of those that wait, then sends.
    void NetMessageProcess(int budget);

    void CheckWeakNet(int elapsed);  // runs once a second; elapsed: in milliseconds
    void Server_RespWeakNetLogin(MSG_RESP_WEAKNETLOGIN* message);

  private:
    struct Request {
        u32 sequence;
        std::string bytes;
    };
    void _connect(const std::string& host, int port, Connected done);
    void _open(const std::string& host, int port, int timeoutSeconds, Connected done);
    void _tellConnected();
    void _reset();
    void _tryReconnect(int elapsed);
    bool _queueMissing(u32 received);
    void _giveUp();

    Mivak m_cipher;
    SessionKey m_sessionKey{};
    u32 m_sequence = 0;  // number of the last request
    std::deque<Request> m_queue, m_sent;
    std::string m_ipv6Domain;
    int m_waited = 0;  // milliseconds without a connection
    bool m_refused = false, m_isHandling = false;
    Connected m_whenConnected;  // set while a connection is being made
    std::function<void(const MsgHead&)> m_unsent;
};
