// Changing to another account. Every way ends in a new login with the new account.
#include "Classes/Auth/AccountService.h"
#include "Classes/Auth/AuthManager.h"
#include "Classes/Auth/KvoUms.h"
#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Main/NewSettingConfirmFrame.h"
#include "engine/Http.h"
#include "localdata/UserSettings.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"

using namespace engine;

// The held account is given up only for a real one.
bool AuthManager::_takeAccount(const AccountReply& reply) {
    // An answer without an account number changes nothing. Otherwise the order matters: the old
    // user's states must be cleared and saved before SetUserId, as they are filed under the
    // player's user number, and the new user's are loaded after it. m_bound keeps its value when
    // the answer has no "hasbind".
    const i64 account = reply.number("kvoid");
    if (account < 1) return false;
    clearThirdAccountLoginState();  // of the account that is left
    _setKVOID(account);
    SetAccessKey(reply.text("access_key"), false);
    PlatformImpl::getInstance()->InitKvoId();
    GetMainPlayer()->SetUserId(account);
    loadThirdAccountBindStateByLocalInfo();
    if (reply.has("hasbind")) m_bound = reply.number("hasbind") > 0;
    _registerForPush();
    return true;
}

void AuthManager::_enterAgain() {
    AlertFrame::m_pThis->Close(true);  // also that of a lost line: there is a new one
    SaveLocalFile();
    GameLogic::m_pThis->ReloadGame();
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    GameLogic::m_pThis->ConnectLoginSrv();
}

void AuthManager::_failToChange(int textId) {
    m_operation = Account_Idle;
    _closeWaiting();
    m_gameCenterId.clear();
    SaveLocalFile();
    MsgInfoFrame::m_pThis->ShowMsgWithTextID(textId);
}

// ---- VK

void AuthManager::LoginVK(const std::string& game, const std::string& platformKey, const std::string& platformId) {
    // Built by hand, as this service has its own address outside g_KvoUms; hence a failure has no
    // next address to try either.
    std::string url = Service::getText("vkService") + "/vk/connect?m_game_id=" + UrlEncode(game) +
                      "&platform_key=" + UrlEncodeKey(platformKey) + "&platform_id=" + UrlEncodeKey(platformId) +
                      "&access_key=" + UrlEncodeKey(m_accessKey);
    if (game == Service::getText("vkIdTokenEdition")) url += "&token_type=id_token";
    _send(url, &AuthManager::_completeChangeAccountByVK);
}

void AuthManager::_completeChangeAccountByVK(HttpResponse& response) {
    const AccountReply reply(response);
    _closeWaiting();
    NewSettingConfirmFrame::m_pThis->Close(true);
    m_operation = Account_Idle;
    if (reply.errorCode() == 0 && _takeAccount(reply)) return _enterAgain();
    _tell(Alert_ChangeFailed);
}

// ---- Google account, the device's guest account, or an address from the application layer

void AuthManager::ChangeAccountByGMail(const std::string& mail, const std::string& token) {
    if (mail.empty() || m_operation) return;
    // Kept apart from m_mail until the account is taken, so a failed change leaves the present
    // mail address alone.
    m_newMail = mail;
    _begin(Account_Changing);
    _showWaiting();
    GMailToken_CallBack(token);
}

void AuthManager::GMailToken_CallBack(const std::string& token) {
    if (g_KvoUms.CurrentUrl().empty()) return;
    // m_operation decides what the token is for: a bind ties it to this account, a change logs in
    // with it. If the heartbeat has ended the operation meanwhile, the token is dropped.
    if (m_operation == Account_Binding) return _sendBind(token, "googleplus");
    if (m_operation != Account_Changing) return;
    m_deviceGuestId = PlatformImpl::getInstance()->GetMacAddressEx();
    const std::string time = _now(), game = std::to_string(g_GameID);
    _send(
        accountUrl("google_plus_login_kvo", {{"m_google_plus_token", token},
                                             {"m_guest", m_deviceGuestId},
                                             {"m_key", time},
                                             {"m_data", CMD5::MDString(m_deviceGuestId + GetPublicKey() + time + game)},
                                             {"m_game_id", game},
                                             {"keep_time", KeepTime}}),
        &AuthManager::_completeChangeAccountByGuest);
}

void AuthManager::ChangeAccountByGuest(bool retry) {
    if (m_deviceGuestId.empty()) return;
    if (!_findAddress(Guest_Change, retry)) {
        m_operation = Account_Idle;
        return _showUnreachable(Alert_NoServerConfig);
    }
    // Without this, an address left from an earlier Google attempt could be put into m_mail by the
    // completion, though the guest account came in without one.
    m_newMail.clear();
    _sendGuestLogin(&AuthManager::_completeChangeAccountByGuest);
}

void AuthManager::SwitchAccount(const std::string& url) {
    if (m_operation || url.empty()) return;
    m_newMail.clear();
    _begin(Account_Changing);
    _send(url, &AuthManager::_completeChangeAccountByGuest);
}

void AuthManager::_completeChangeAccountByGuest(HttpResponse& response) {
    // Google logins and SwitchAccount complete here too. The guest count is above 0 only while a
    // guest change waits for its answer, so without one ChangeAccountByGuest finds no address left
    // and shows the alert instead of sending.
    if (!response.succeeded) return ChangeAccountByGuest(true);
    m_tries[Guest_Change] = 0;  // so that another way that fails later doesn't end in the guest account
    if (!_takeAccount(AccountReply(response))) return _failToChange(34109);
    // _takeAccount may have just set m_bound from the answer, so this must follow it.
    m_mail = m_bound ? m_newMail : "";
    m_gameCenterId.clear();
    _enterAgain();
}

// ---- the platform's game-center account

void AuthManager::ChangeAccountByGameCenter(const std::string& id, int way) {
    m_changeWay = way;
    // Tries to bind the id first; a refusal then leads to the login. It must precede _begin, since
    // BindGameCenterAccount sends nothing while m_operation is set.
    BindGameCenterAccount(id, false, false);
    if (m_operation) return;
    _begin(Account_Changing);
    _showWaiting();
}

void AuthManager::ChangeGameCenterAccount(bool retry) {
    if (m_gameCenterId.empty()) return;
    if (!_findAddress(GameCenter_Change, retry)) return _failToChange(34109);
    _sendGameCenterLogin(&AuthManager::_completeChangeByGameCenter);
}

void AuthManager::_completeChangeByGameCenter(HttpResponse& response) {
    // With way 1, an idle m_operation means that the wait is over, and the late answer is
    // discarded. Other ways still take it.
    const bool isTimedOut = m_changeWay == 1 && !m_operation;
    if (m_changeWay == 1) m_changeWay = 0;
    if (isTimedOut) return;
    // A failed request reads as account 0, so both that and an answer without an account go on to
    // the next address; the guest change stops at such an answer.
    if (!_takeAccount(AccountReply(response))) return ChangeGameCenterAccount(true);
    saveThirdAccountBindState(Bind_GameCenter, Bind_Current);
    clearOtherUseIdThirdAccountLoginState();
    _enterAgain();
    _announceNewAccount();
}

// ---- an account chosen in the application layer's own screens

void AuthManager::RespLoginResultByThird(const std::string& account, const std::string& accessKey,
                                         E_ThirdAccountBindType kind, const std::string& mail) {
    const i64 id = atoll(account.c_str());
    if (id < 1 || accessKey.empty()) return;
    NewSettingConfirmFrame::m_pThis->Close(true);
    _setKVOID(id);
    m_mail = kind == Bind_Google ? mail : "";
    if (kind == Bind_Google) m_bound = true;
    SetAccessKey(accessKey, false);
    GetMainPlayer()->SetUserId(id);
    CheckBind(false);
    loadThirdAccountBindStateByLocalInfo();
    m_gameCenterId.clear();
    // Follows the load, which would otherwise replace the new state with the saved one. The
    // account that was left loses its Bind_Current in the next call, since the player's user
    // number is already the new one.
    saveThirdAccountBindState(kind, Bind_Current);
    clearOtherUseIdThirdAccountLoginState();
    _enterAgain();
}

// ---- name and password

void AuthManager::LoginByKVOID(const std::string& name, const std::string& password) {
    _send(
        accountUrl(
            "kvo_login",
            {{"m_name", name}, {"m_pass", password}, {"m_game_id", std::to_string(g_GameID)}, {"keep_time", KeepTime}}),
        &AuthManager::_completeLoginByKVO);
}

void AuthManager::_completeLoginByKVO(HttpResponse& response) {
    const AccountReply reply(response);
    _closeWaiting();
    // Must be tested before _takeAccount, which makes the player's number equal to the answer's.
    // Signing in to the account in play gives a message and leaves the account as it is.
    if (reply.errorCode() == 0 && reply.number("kvoid") == GetMainPlayer()->GetUserId())
        return MsgInfoFrame::m_pThis->ShowMsgWithTextID(34469);
    if (reply.errorCode() != 0 || !_takeAccount(reply)) return _failToChange(34460);
    _enterAgain();
}
