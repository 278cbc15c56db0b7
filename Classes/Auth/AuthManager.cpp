/*
 * Gets the player an account at login and keeps its number and access key. The guest and Game
 * Center requests store the caller's callback; a stored account answers it at once, otherwise a
 * signed request goes out, and its completion either tries the next address or passes the reply to
 * _finishLogin, which stores the account and calls back. Binding and changing work on the same
 * fields and reuse _send, _findAddress and the signed logins.
 */
#include "Classes/Auth/AuthManager.h"

#include "Classes/Auth/AccountService.h"
#include "Classes/Auth/KvoUms.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Login/LoginFrame.h"
#include "engine/Format.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "localdata/UserSettings.h"
#include "platform/ChannelEventMgr.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "platform/Track.h"

using namespace engine;

static void showTip(int textId) { LoginFrame::m_pThis->SetTips(GetTextInfo(textId)); }

std::string AuthManager::_now() { return std::to_string(Director::instance()->now().seconds); }

// ---- requests

std::string AuthManager::GetPublicKey() const { return Service::getEditionText("signingKeys"); }

std::string AuthManager::GetBindToKvoByKey() const {
    return Service::isEdition("editionsBindingBySigningKey") ? GetPublicKey() : Service::getText("bindKey");
}

void AuthManager::_send(const std::string& url, Completion done) {
    HttpClient::instance()->get(url, this, done, {.connect = 3, .read = 3},
                                g_bIsMultidexLanguage ? g_KvoUms.m_headers : std::vector<std::string>());
}

// A fresh request starts at the address in use, a retry goes on to the next. False: all have had their turn.
bool AuthManager::_findAddress(Retried kind, bool retry) {
    // With 3 addresses a fresh request sets 3, two retries leave 2 and 1, and the third gives 0
    // and false, so three requests go out. The count is separate for each kind, but the address in
    // g_KvoUms is shared, so a retry of one kind moves the others along too. max keeps a count
    // that was set to 0 from going negative.
    int& tries = m_tries[kind];
    if (retry) {
        tries = std::max(tries - 1, 0);
        g_KvoUms.Next();
    } else {
        tries = int(g_KvoUms.Count());
    }
    return tries > 0;
}

void AuthManager::_sendGuestLogin(Completion done) {
    // One time string serves both m_key and the digest; two calls of _now could fall in different
    // seconds, and the signature would no longer match the time sent.
    const std::string time = _now();
    _send(accountUrl("guest_user_login_kvo", {{"m_guest", m_deviceGuestId},
                                              {"m_key", time},
                                              {"m_data", CMD5::MDString(m_deviceGuestId + GetPublicKey() + time)},
                                              {"m_game_id", std::to_string(g_GameID)},
                                              {"keep_time", KeepTime}}),
          done);
}

void AuthManager::_sendGameCenterLogin(Completion done) {
    m_deviceGuestId = PlatformImpl::getInstance()->GetMacAddressEx();
    const std::string time = _now(), game = std::to_string(g_GameID);
    _send(accountUrl("apple_game_center_login_kvo",
                     {{"m_apple", m_gameCenterId},
                      {"m_guest", m_deviceGuestId},
                      {"m_key", time},
                      {"m_data", CMD5::MDString(m_gameCenterId + m_deviceGuestId + GetPublicKey() + time + game)},
                      {"m_game_id", game},
                      {"keep_time", KeepTime}}),
          done);
}

// ---- the account step of the login

void AuthManager::RequestKVOIDByGuest(Callback done) {
    constexpr int Guest = 1;
    if (!_beginLogin(done)) return;
    g_ScreenMarks.userType = Guest;
    showTip(502);
    if (_useStoredAccount()) return CheckBind(false);
    // Moving the address out leaves m_mail empty, so the guest account isn't taken for one that
    // belongs to that mail.
    if (!m_mail.empty()) m_lostSignIn = std::exchange(m_mail, "");
    _requestKvoID(false);
}

void AuthManager::RequestKVOIDByIOS(Callback done) {
    if (!_beginLogin(done) || _useStoredAccount()) return;
    if (m_gameCenterId.empty())
        _requestKvoID(false);
    else
        _requestKvoIDByIOS(false);
}

void AuthManager::RequestKVOIDByVK(Callback done) {
    m_done = done;
    PlatformImpl::getInstance()->VKLogin();
}

bool AuthManager::_beginLogin(Callback done) {
    // With an account held, the callback kept from an earlier login stays as it is and the new one
    // is dropped uncalled.
    if (m_accountId) return false;
    m_done = done;
    showTip(500);
    m_deviceGuestId = PlatformImpl::getInstance()->GetMacAddressEx();
    if (m_deviceGuestId.empty()) showTip(501);
    return !m_deviceGuestId.empty();
}

bool AuthManager::_useStoredAccount() {
    const i64 user = GetMainPlayer()->GetUserId();
    // Both halves are needed: a user number without its key still goes to the service. m_done runs
    // here, before the caller gets true back.
    if (user < 1 || m_accessKey.empty()) return false;
    _setKVOID(user);
    m_done();
    return true;
}

void AuthManager::_requestKvoID(bool retry) {
    if (m_deviceGuestId.empty()) return;
    if (!_findAddress(Guest_Login, retry)) return _showUnreachable(Alert_NoAccount);
    _sendGuestLogin(&AuthManager::_url_kvo_id);
    showTip(520);
}

void AuthManager::_requestKvoIDByIOS(bool retry) {
    if (!_findAddress(GameCenter_Login, retry)) return _showUnreachable(Alert_NoAccount);
    _sendGameCenterLogin(&AuthManager::_url_kvo_id_IOS);
    showTip(520);
}

void AuthManager::_showUnreachable(E_AlertType alert) {
    LoginFrame::m_pThis->SetTips(format("%s(%zu)", GetTextInfo(521), g_KvoUms.Count()));
    AlertFrame::m_pThis->Show(alert, true);
}

void AuthManager::_url_kvo_id(HttpResponse& response) {
    // A request that didn't get through moves on to the next address; an answer with an error code
    // ends in _finishLogin, where no other address is tried.
    response.succeeded ? _finishLogin(AccountReply(response)) : _requestKvoID(true);
}

void AuthManager::_url_kvo_id_IOS(HttpResponse& response) {
    response.succeeded ? _finishLogin(AccountReply(response)) : _requestKvoIDByIOS(true);
}

// A passport leaves no mail address behind, but its account's record still names it as the present sign-in.
static bool isPassportLost(i64 account) {
    return std::ranges::any_of(g_UserThirdBindAllState, [=](const auto& known) {
        const auto& [user, states] = known;
        const auto passport = states.find(Bind_Passport);
        return user != account && passport != states.end() && passport->second == Bind_Current;
    });
}

void AuthManager::_finishLogin(const AccountReply& reply) {
    constexpr int Passport = 38945;
    const i64 account = reply.number("kvoid");
    // An unset error code differs from 0 as well, so an unreadable reply ends here, before the
    // held account or key is changed.
    if (reply.errorCode() != 0 || !account) {
        showTip(521);
        AlertFrame::m_pThis->Show(Alert_NoAccount, true);  // any network with a login page of its own answers so
        return;
    }
    _setKVOID(account);
    showTip(522);
    SetAccessKey(reply.text("access_key"), false);
    m_bound = reply.number("hasbind") > 0;
    // Must run before clearOtherUseIdThirdAccountLoginState below, which turns the Bind_Current
    // that isPassportLost looks for into Bind_Other.
    if (m_lostSignIn.empty() && isPassportLost(account)) m_lostSignIn = GetTextInfo(Passport);
    m_done();
    clearOtherUseIdThirdAccountLoginState();
    PlatformImpl::getInstance()->QuickCreate(std::to_string(account), m_accessKey);
    _registerForPush();
    _announceNewAccount();
}

void AuthManager::_setKVOID(i64 account) {
    // The real-name result belongs to one account; getting the same number again keeps it.
    if (account != m_accountId) g_VnRealName = 0;
    m_accountId = account;
}

void AuthManager::SetAccessKey(const std::string& key, bool keepTime) {
    // Compared before m_accessKey is overwritten. Key A set at 1000 and again at 2000 keeps the
    // time 1000; key B at 2000 sets 2000; an empty key sets 0. With keepTime the time stays,
    // whatever the key.
    if (!keepTime && (key.empty() || key != m_accessKey))
        m_accessKeyTime = key.empty() ? 0 : i32(Director::instance()->now().seconds);
    m_accessKey = key;
    PlatformImpl::getInstance()->setAccessKey(key);
}

void AuthManager::_registerForPush() {
    const std::string account = std::to_string(m_accountId);
    if (g_Lang == Lang_Chinese)
        PlatformImpl::getInstance()->RegGeTui(account);
    else
        PlatformImpl::getInstance()->RegisterGCM(account);
}

void AuthManager::_announceNewAccount() {
    ChannelEventMgr::getInstance();
    NC::Notify(Track::FbAccount, std::string("fb_registration_method:KVO"));
    NC::Notify(Track::AfAccount, std::string("af_registration_method:KVO"));
}
