#pragma once
#include "Classes/Net/Record.h"

class INetClient;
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
extern INetClient* g_pNetClient;

// Numbers, enciphers, queues, sends and resends the requests, and hands received messages to their handlers.
class NetMessage {
  public:
    static NetMessage* Instance();
    void Init();
    void SetIPv6DomainName(const std::string& domain) { m_ipv6Domain = domain; }

    bool LoginConnect(const std::string& host, int port);
    bool GameSrvConnect(const std::string& host, int port);
    void CloseConnect();
    void NetClientFree();

    bool SendNetMessage(const MsgHead& message, bool sendNow, bool force);
    u32 GetSeqId(bool force);
    void DoRequestActive();  // keeps the session alive while the game is in the background

    // Once a frame: reads, hands out up to the budget or a fifth of what waits, then sends.
    void NetMessageProcess(int budget);
    void CheckWeakNet(int elapsed);  // once a second; milliseconds

  private:
    std::string m_ipv6Domain;
    u32 m_sequence = 0;
};
extern NetMessage* g_pNetMessage;
