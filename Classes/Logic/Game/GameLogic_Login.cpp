/*
 * Obtains an account, finds a login server and goes on to the game server, with m_conSrvStep
 * guarding the stages. The ways to an account meet in _finishRequestKVOID, which calls
 * ConnectLoginSrv. Without a server list or an account, that asks the configuration addresses in
 * turn and then the stored copy; CheckAgreementsEnd continues from there. ConnectGameSrv takes
 * over from the login server. Connection callbacks compare the step first, since it may have
 * changed while they waited, and _failToConnect sets it back to idle for a new attempt.
 */
#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/LoginHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Stage.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Login/LoginFrame.h"
#include "Classes/UI/System/UpdateWays.h"
#include "engine/Files.h"
#include "engine/Format.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "localdata/DownloadResources.h"
#include "localdata/UserSettings.h"
#include "platform/PlatformImpl.h"
#include "xml/Tinyxml_loader.h"

namespace {

// Sent as "v" with the requests for the server configuration.
constexpr int ConfigFormat = 3;
constexpr const char* CacheName = "server.cfg";
constexpr const char* ShippedConfig = "kq_data/Appconf.xml";

void tip(int textId) { LoginFrame::m_pThis->SetTips(GetTextInfo(textId)); }

// The unchanged value of the first "X-KVO" line. Over HTTP/2 all names come in small letters.
std::string kvoHeader(const std::string& headers) {
    for (const std::string& line : SplitStdString(headers, "\r\n")) {
        const auto parts = SplitStdString(line, ":");
        if (Tool_ToUpperCase(parts[0]) == "X-KVO") return parts.size() > 1 ? parts[1] : "";
    }
    return "";
}

}  // namespace

// ---- account

void GameLogic::RequestKvoIDByGuest() {
    // Goes on in _finishRequestKVOID once the account is there, as do the three requests below.
    AuthManager::m_pThis->RequestKVOIDByGuest({this, &GameLogic::_finishRequestKVOID});
}
void GameLogic::RequestKvoIDByIOS() {
    AuthManager::m_pThis->RequestKVOIDByIOS({this, &GameLogic::_finishRequestKVOID});
}
void GameLogic::RequestKvoIDByKVOPassport() {
    AuthManager::m_pThis->RequestKvoIDByKvoPassport({this, &GameLogic::_finishRequestKVOID});
}
void GameLogic::RequestKvoIDByVK() { AuthManager::m_pThis->RequestKVOIDByVK({this, &GameLogic::_finishRequestKVOID}); }

void GameLogic::_finishRequestKVOID() {
    // Has to come before ConnectLoginSrv, which goes straight to a known server only if the user
    // ID isn't 0.
    GetMainPlayer()->SetUserId(AuthManager::m_pThis->m_accountId);
    ConnectLoginSrv();
    SaveLocalFile();
    AuthManager::m_pThis->CheckBindToKvoByKey();
}

void GameLogic::DirectLogin(const std::string& accountId, const std::string& accessKey, bool bound) {
    AuthManager* account = AuthManager::m_pThis;
    // atoll gives 0 for a text that doesn't begin with a number, and the connecting methods treat
    // a user ID of 0 as no account.
    account->_setKVOID(atoll(accountId.c_str()));
    account->SetAccessKey(accessKey, false);
    account->m_bound = bound;
    _finishRequestKVOID();
}

// A result of 1 makes the client drop its account and go on with a guest account.
void GameLogic::RespClientLogin(MSG_CLIENT_LOGINTOLRESP* message) {
    if (message->result != 1 || m_conSrvStep != ConSrv_LoginServer) return;  // an account can't change during a session
    AuthManager* account = AuthManager::m_pThis;
    GetMainPlayer()->SetUserId(0);
    account->SetAccessKey("", false);
    account->_setKVOID(0);
    account->m_accessKeyTime = 0;
    NetMessage::Instance()->CloseConnect();
    Stage::m_pThis->SetConnected(false);  // the account service may take a while
    // ConnectLoginSrv acts only when idle, so without this the guest account wouldn't be
    // connected. The server list is kept, which lets the new login go on to the next server
    // without another request for the configuration.
    SetConSrvStep(ConSrv_Idle, false);
    RequestKvoIDByGuest();
}

// ---- login server

void GameLogic::SetConSrvStep(E_ConSrvStep step, bool forgetServers) {
    m_conSrvStep = step;
    // forgetServers counts only together with ConSrv_Idle. With the list gone, the next
    // ConnectLoginSrv has to request the configuration, and the first server is drawn at random
    // again.
    if (step != ConSrv_Idle || !forgetServers) return;
    m_loginServers.clear();
    m_lastLoginServer.reset();
}

void GameLogic::ConnectLoginSrv() {
    // A second call during a login or a session does nothing.
    if (m_conSrvStep != ConSrv_Idle) return;
    m_conSrvStep = ConSrv_LoginServer;
    NetMessage::Instance()->CloseConnect();  // otherwise the old connection's end would be taken for the new one's
    Stage::m_pThis->SetConnected(false);     // otherwise the wait for the login would start twice
    if (!m_loginServers.empty() && GetMainPlayer()->GetUserId() != 0) return _connectNextLoginSrv();
    // Begins with the first address again, even if an earlier login had used them all up.
    m_configAttempts = 0;
    _requestSrvInfo();
}

// The first server is chosen at random; later attempts go on from there.
void GameLogic::_connectNextLoginSrv() {
    // With three servers and a random number of 7, the first index is 7 % 3 = 1, followed by 2 and
    // 0. Both callers make sure that the list isn't empty, which the modulo needs.
    const size_t next = m_lastLoginServer ? *m_lastLoginServer + 1 : rand();
    m_lastLoginServer = next % m_loginServers.size();
    // A copy, because the callback may run after m_loginServers has been cleared.
    const Server server = m_loginServers[*m_lastLoginServer];
    Stage::m_pThis->SetListenNet(true);
    NetMessage::Instance()->LoginConnect(server.host, server.port, [this, server](bool isConnected) {
        if (m_conSrvStep != ConSrv_LoginServer) return;  // the login was broken off
        if (!isConnected) {
            engine::log("no answer from %s:%d", server.host.c_str(), server.port);
            return _failToConnect(531);
        }
        tip(532);
        RequestClientLogin();
        Stage::m_pThis->SetConnected(true);
    });
}

// The step has to return to idle, or ConnectLoginSrv would refuse the player's next attempt.
void GameLogic::_failToConnect(int tipId) {
    Stage::m_pThis->SetConnected(false);
    m_conSrvStep = ConSrv_Idle;
    tip(tipId);
    AlertFrame::m_pThis->Show(Alert_Disconnected, true);
}

// Does nothing during a session, because an answer may be repeated or late.
void GameLogic::CheckAgreementsEnd() {
    if (m_loginServers.empty() || m_conSrvStep != ConSrv_LoginServer) return;
    // The login pauses here with the step still at ConSrv_LoginServer, so a later call of this
    // method can continue it.
    if (NeedsResources()) {
        SetGameState(State_Update);
        return;
    }
    DownloadResources::m_pThis->ChkDownKqDataXML();
    DownloadResources::m_pThis->DownloadLanguageXML();
    DownloadResources::m_pThis->ChkXML();
    _connectNextLoginSrv();
}

// ---- game server

static void connectGameSrv(int attempts, const NetMessage::Connected& done) {
    // With 4 attempts, a server that doesn't answer is tried four times, and done(false) is called
    // once, after the last. The capture copies done, as the reference might not outlive this call.
    // g_gameServer is read anew for each attempt.
    NetMessage::Instance()->GameSrvConnect(g_gameServer.host, g_gameServer.port, [=](bool isConnected) {
        isConnected || attempts == 1 ? done(isConnected) : connectGameSrv(attempts - 1, done);
    });
}

void GameLogic::ConnectGameSrv() {
    constexpr int Attempts = 4;
    if (m_conSrvStep != ConSrv_LoginServer) return;
    m_conSrvStep = ConSrv_GameServer;
    tip(540);
    Stage::m_pThis->SetConnected(false);  // the wait for the login goes on when the server is there
    connectGameSrv(Attempts, [this](bool isConnected) {
        if (m_conSrvStep != ConSrv_GameServer) return;
        if (!isConnected) return _failToConnect(541);
        Stage::m_pThis->SetConnected(true);
        _requestConfigInfo();
        // Without an account the connection stays open, but no login is sent.
        if (GetMainPlayer()->GetUserId() == 0) return;
        tip(542);
        RequestGameServerLogin();
    });
}

// ---- server configuration: from each address in turn, then from the stored copy

void GameLogic::_requestSrvInfo() {
    // During an update the chain of attempts ends here, also when a late answer fails.
    if (m_state == State_Update) return;
    // With two addresses, attempts 0 and 1 ask them, attempt 2 reads the stored copy and attempt 3
    // reports the failure. Without an address, the stored copy comes first.
    const size_t attempt = m_configAttempts++;
    if (attempt > m_configUrls.size()) {
        LoginFrame::m_pThis->SetTips(engine::format("%s(%zu)", GetTextInfo(511), attempt));
        AlertFrame::m_pThis->Show(Alert_NoServerConfig, true);
        return;
    }
    if (attempt == m_configUrls.size()) return _loadServerConfigCache();

    AuthManager::m_pThis->SetSSOToken("");
    PlatformImpl::getInstance()->onKvoSDKDestroy();
    tip(510);
    std::string url = m_configUrls[attempt];
    UrlAddQueryParam(url, "v", std::to_string(ConfigFormat));
    // The random number makes the address vary, so that a cache on the way is unlikely to answer
    // with an old copy.
    UrlAddQueryParam(url, "rnd_t", std::to_string(randomBetweenInt(0, 99999)));
    _get(url, &GameLogic::_urlComplete);
}

void GameLogic::_get(const std::string& url, Completion done) {
    engine::HttpClient::instance()->get(url, this, done, {.connect = 3, .read = 4});
}

void GameLogic::_urlComplete(engine::HttpResponse& response) {
    // Cleared first, so that a failed answer leaves nothing of the one before it.
    m_configHeader.clear();
    m_configTrailer.clear();
    const auto document = response.succeeded
                              ? Tinyxml_loader::LoadTiXmlCodumentOnData(response.body.data(), response.body.size())
                              : nullptr;
    // A failed download and an unreadable document lead to the next address, just as a rejected
    // configuration does below.
    if (!document) return _requestSrvInfo();
    m_configHeader = kvoHeader(response.headers);
    if (!_loadServerConfig(document.get())) return _requestSrvInfo();
    // Reached only with an accepted configuration, so a rejected answer doesn't replace the stored
    // copy.
    tinyxml2::XMLPrinter text;
    document->Print(&text);
    engine::Files::instance()->write(GetWritablePath() + CacheName, text.CStr());
}

void GameLogic::_loadServerConfigCache() {
    const std::string& writable = GetWritablePath();
    auto exists = [&](const char* name) { return engine::Files::instance()->exists(writable + name); };
    std::string stored = ShippedConfig;
    // The copy of the last accepted answer comes first, then the file in the writable folder if
    // ChkLanVersionIsLoad agrees, then the shipped one.
    if (exists(CacheName))
        stored = writable + CacheName;
    else if (DownloadResources::m_pThis->ChkLanVersionIsLoad() && exists(ShippedConfig))
        stored = writable + ShippedConfig;
    // The document lives only for the duration of the call, so _loadServerConfig mustn't keep
    // pointers into it. It also has to reject null, which it gets if the file can't be loaded.
    for (const std::string& name : {stored, std::string(CacheName)})
        if (_loadServerConfig(Tinyxml_loader::LoadTiXmlCodument(name).get())) return;
    // The count is past the addresses and the stored copy by now, so this call reports the
    // failure.
    _requestSrvInfo();
}
