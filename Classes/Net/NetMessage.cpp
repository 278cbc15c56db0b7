#include "Classes/Net/NetMessage.h"

#include "engine/Log.h"

E_GameSrvConnetState g_GameSrvConnetState;
bool g_WeakNetSwitch;
bool g_IsPassActive;
INetClient* g_pNetClient;
NetMessage* g_pNetMessage;

NetMessage* NetMessage::Instance() {
    static NetMessage message;
    return &message;
}
void NetMessage::Init() { Unbuilt("NetMessage::Init"); }
bool NetMessage::LoginConnect(const std::string&, int) { return Unbuilt("NetMessage::LoginConnect"); }
bool NetMessage::GameSrvConnect(const std::string&, int) { return Unbuilt("NetMessage::GameSrvConnect"); }
void NetMessage::CloseConnect() { Unbuilt("NetMessage::CloseConnect"); }
void NetMessage::NetClientFree() { Unbuilt("NetMessage::NetClientFree"); }
bool NetMessage::SendNetMessage(const MsgHead&, bool, bool) { return Unbuilt("NetMessage::SendNetMessage"); }
u32 NetMessage::GetSeqId(bool) { return Unbuilt("NetMessage::GetSeqId"); }
void NetMessage::DoRequestActive() { Unbuilt("NetMessage::DoRequestActive"); }
void NetMessage::NetMessageProcess(int) { Unbuilt("NetMessage::NetMessageProcess"); }
void NetMessage::CheckWeakNet(int) { Unbuilt("NetMessage::CheckWeakNet"); }
