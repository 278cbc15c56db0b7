// Binding the account to one of another service, so that it outlives the device, and the records of what is bound.
#include "Classes/Auth/AccountService.h"
#include "Classes/Auth/AuthManager.h"
#include "Classes/Auth/KvoUms.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Main/NewSettingConfirmFrame.h"
#include "engine/Format.h"
#include "engine/Http.h"
#include "localdata/UserSettings.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"

using namespace engine;

// The saved copies, by user number. The present player's states are worked on in m_bindStates and
// copied here by _saveBindStates, so a change made here to that player's entry is overwritten by
// the next save.
std::map<i64, BindStates> g_UserThirdBindAllState;

// ---- the operation under way

void AuthManager::_begin(E_AccountOperation operation) {
    m_operation = operation;
    m_operationStart = Director::instance()->now();
    m_dots.clear();
    m_dotTime = DotInterval;
}

void AuthManager::_showWaiting() {
    AlertFrame::m_pThis->Show(m_operation == Account_Binding ? Alert_Binding : Alert_ChangingAccount, true);
}

// A lost line and the like lead back into the game only by their answer.
static bool isAlertLocked() {
    const AlertFrame* alert = AlertFrame::m_pThis;
    return alert->IsShow() && AlertTypes::Get(alert->GetType()).look == Alert_Locked;
}

void AuthManager::_closeWaiting() {
    AlertFrame* alert = AlertFrame::m_pThis;
    if (alert->IsShown(Alert_Binding) || alert->IsShown(Alert_ChangingAccount)) alert->Close(true);
}

bool AuthManager::_tell(E_AlertType result) {
    if (isAlertLocked()) return false;
    AlertFrame::m_pThis->Show(result, true);
    return true;
}

void AuthManager::ShowErrorTip(const std::string& tip) {
    // Nothing is shown yet: the text waits for the next heartbeat. A bind or change under way
    // loses its state here, so its waiting time is no longer watched.
    m_operation = Account_ErrorTip;
    m_errorTip = tip;
}

// Carries the operation from call to call: a pending tip is shown once, while a bind or change
// keeps its waiting alert until m_operation goes idle or 30 seconds pass. Under a locked alert
// nothing is shown and m_operation keeps its value, so a tip comes up afterwards; the wait is
// measured by the clock and runs on meanwhile.
void AuthManager::HearbeatBindAccount(float seconds) {
    constexpr double LongestWait = 30000;  // milliseconds
    if (m_operation == Account_Idle || isAlertLocked()) return;
    AlertFrame* alert = AlertFrame::m_pThis;
    if (m_operation == Account_AuthorisationTip) {
        m_operation = Account_Idle;
        return alert->Show(Alert_Authorise, true);
    }
    if (m_operation == Account_ErrorTip) {
        m_operation = Account_Idle;
        alert->Show(Alert_BindFailed, true);
        return alert->SetTip(m_errorTip);
    }

    m_dotTime -= seconds;
    if (m_dotTime <= 0) {
        // The dots grow by one about every 0.3 seconds, from none to three and back to none, so a
        // round takes about 1.2 seconds.
        m_dots = m_dots.size() < 3 ? m_dots + "." : "";
        m_dotTime = DotInterval;
    }
    const bool isBinding = m_operation == Account_Binding;
    const double waited = Director::instance()->now() - m_operationStart;
    // A negative wait drops through to the failure below; waiting on after the clock went back an
    // hour would keep the alert up for that hour.
    if (waited >= 0 && waited <= LongestWait) {  // below 0: the device's clock was set back
        // BindAccount and SwitchAccount open no alert themselves; theirs appears here. If a
        // different alert is up, it is left alone and gets no text.
        if (!alert->IsShow()) _showWaiting();
        if (alert->IsShown(isBinding ? Alert_Binding : Alert_ChangingAccount))
            alert->SetTip(GetTextInfo(isBinding ? 34111 : 34114) + m_dots);
        return;
    }
    m_operation = Account_Idle;
    alert->Show(isBinding ? Alert_BindFailed : Alert_ChangeFailed, true);
    // BindGameCenterAccount stored the id before an answer came, so a change that failed drops it
    // again, unless Game Center is the present sign-in.
    if (!isBinding && getThirdAccountBindStateByType(Bind_GameCenter) != Bind_Current) m_gameCenterId.clear();
}

// ---- binds

void AuthManager::BindGMailAccount(const std::string& mail, const std::string& token) {
    if (m_operation) return;
    // Stored ahead of the answer; _completeBindAccount clears it if the bind fails.
    m_mail = mail;
    _begin(Account_Binding);
    _showWaiting();
    GMailToken_CallBack(token);
}

void AuthManager::BindAccount(const std::string& url) {
    if (m_operation || url.empty()) return;
    _begin(Account_Binding);
    _send(url, &AuthManager::_completeBindAccount);
}

void AuthManager::BindMicroSoftAccount() {
    const std::string id = PlatformImpl::getInstance()->GetMicrosoftID();
    if (m_bound || id.empty()) return;
    m_quietBind = true;
    _sendBind(id, "WindowsPhone");
}

void AuthManager::_sendBind(const std::string& key, const char* service) {
    if (g_KvoUms.CurrentUrl().empty()) return;
    _send(accountUrl("GuestBind3rdByKey", {{"access_key", m_accessKey},
                                           {"3rd_access_key", key},
                                           {"s_type", service},
                                           {"m_game_id", std::to_string(g_GameID)}}),
          &AuthManager::_completeBindAccount);
}

void AuthManager::_setBound() {
    m_bound = true;
    SaveLocalFile();
    NewSettingConfirmFrame::m_pThis->RefreshBindState();
}

void AuthManager::_completeBindAccount(HttpResponse& response) {
    const AccountReply reply(response);
    _closeWaiting();
    m_operation = Account_Idle;
    // An unreadable reply counts as error 0, but its "return" reads as 0 too, so it goes on to the
    // failure part and is shown as -1.
    const int error = reply.errorCode().value_or(0);
    if (error == 0 && reply.number("return") == 1) {
        _setBound();
        if (!std::exchange(m_quietBind, false)) _tell(Alert_Bound);
        return;
    }

    m_bound = false;
    m_mail.clear();
    NewSettingConfirmFrame::m_pThis->RefreshBindState();
    static const std::map<int, int> Toasts = {{10015, 34139}, {10017, 34140}, {10019, 34140},
                                              {10021, 34140}, {10023, 34141}, {10024, 34140}};
    // Error 10015 shows text 34139 as a toast and opens no alert; a code that isn't in the table,
    // say 10020, gets the alert, with (10020) at the end of its text.
    if (auto toast = Toasts.find(error); toast != Toasts.end())
        return MsgInfoFrame::m_pThis->ShowMsgWithTextID(toast->second);
    if (_tell(Alert_BindFailed)) AlertFrame::m_pThis->SetTip(format("%s(%d)", GetTextInfo(34102), error ? error : -1));
}

// Ties the Game Center id to the held account. With alertOnFailure false, a refusal leads on to a
// login with that id instead, by way of ChangeGameCenterAccount. An operation under way or an
// empty access key ends the call without a request.
void AuthManager::BindGameCenterAccount(const std::string& id, bool alertOnFailure, bool skipIfBound) {
    if (id == m_gameCenterId && m_bound && skipIfBound) return;
    m_alertOnFailedBind = alertOnFailure;
    if (m_operation) return;
    SaveLocalFile();
    if (m_accessKey.empty()) return;
    // Set before the answer, because ChangeGameCenterAccount logs in with it when the bind fails.
    m_gameCenterId = id;
    const std::string service = "applegamecenter", time = _now();
    const std::string signature = CMD5::MDString(m_accessKey + id + Service::getText("bindKey") + time + service);
    _send(accountUrl("BindToKvoByKey", {{"signed_key", m_accessKey},
                                        {"b_key", id},
                                        {"s_type", service},
                                        {"m_key", time},
                                        {"m_data", signature},
                                        {"m_game_id", std::to_string(g_GameID)}}),
          &AuthManager::_completeBindGameCenterAccount);
}

void AuthManager::_completeBindGameCenterAccount(HttpResponse& response) {
    const AccountReply reply(response);
    _closeWaiting();
    if (reply.errorCode() == 0 && reply.number("return") == 1) return _setBound();
    m_bound = false;
    if (m_alertOnFailedBind)
        _tell(Alert_GameCenterBindFailed);
    else
        ChangeGameCenterAccount(false);
}

void AuthManager::BindKVOAccount(const std::string& name, const std::string& password) {
    if (m_bound || g_KvoUms.CurrentUrl().empty()) return;
    m_quietBind = true;
    _send(accountUrl("CreateKVOAccountByKey", {{"access_key", m_accessKey},
                                               {"m_name", name},
                                               {"m_pass", password},
                                               {"m_pass2", password},
                                               {"email", name},
                                               {"m_game_id", std::to_string(g_GameID)}}),
          &AuthManager::_completeBindKVOAccount);
}

void AuthManager::_completeBindKVOAccount(HttpResponse& response) {
    const AccountReply reply(response);
    _closeWaiting();
    m_operation = Account_Idle;
    m_bound = false;
    // An unreadable reply passes as error 0 and then has no "result", so the account is left
    // unbound without a message.
    if (reply.errorCode().value_or(0) != 0) return MsgInfoFrame::m_pThis->ShowMsgWithTextID(34452);
    if (reply.number("result") == 1) _setBound();
}

void AuthManager::CheckBindToKvoByKey() {
    const auto bound = SplitStdStringChar(m_boundDeviceKeys, ',');
    m_unboundDeviceKeys = SplitStdStringChar(PlatformImpl::getInstance()->GetMacAddressEx(), ',');
    // Whole keys are compared: with ",a,b" bound and "b,c" from the device, "c" remains. The empty
    // check drops what a leading or doubled comma may leave.
    std::erase_if(m_unboundDeviceKeys, [&](auto& key) { return key.empty() || std::ranges::count(bound, key) > 0; });
}

void AuthManager::ToBingKvoID() {
    // With the held key empty, a key in the reply counts as new, and SetAccessKey gives it a fresh
    // time. _requestKvoID is called directly because _beginLogin would stop at an account already
    // held.
    m_accessKey.clear();
    m_deviceGuestId = PlatformImpl::getInstance()->GetMacAddressEx();
    _requestKvoID(false);
}

// ---- what the account is bound to

void AuthManager::CheckBind(bool retry) {
    if (!_findAddress(Bind_Check, retry)) return;
    _send(accountUrl("CheckHasBind", {{"m_id", std::to_string(m_accountId)}, {"m_game_id", std::to_string(g_GameID)}}),
          &AuthManager::_completeCheckBind);
}

void AuthManager::_completeCheckBind(HttpResponse& response) {
    // Ties the reply to the account it was asked for. The closing '&' keeps 7 from matching
    // ?m_id=77&, and the test works only while CheckBind puts m_id first with another value after
    // it.
    const std::string account = "?m_id=" + std::to_string(m_accountId) + '&';
    if (response.request->url.find(account) == std::string::npos) return;  // changed since
    if (!response.succeeded) return CheckBind(true);
    const AccountReply reply(response);
    // Without a clear answer m_bound stays as it was; a missing "return" would otherwise read as
    // 0, meaning not bound.
    if (reply.errorCode() != 0 || !reply.has("return")) return;
    m_bound = reply.number("return") == 1;
    if (!m_bound) {
        m_mail.clear();
        saveThirdAccountBindState(Bind_Google, Bind_None);
    }
    SaveLocalFile();
    NewSettingConfirmFrame::m_pThis->RefreshBindState();
}

static void stopBeingCurrent(BindStates& states) {
    for (auto& [kind, state] : states)
        if (state != Bind_None) state = Bind_Other;
}

void AuthManager::_saveBindStates() {
    // Filed under the player's user number, not m_accountId, so when the account changes,
    // SetUserId decides which entry is written.
    g_UserThirdBindAllState[GetMainPlayer()->GetUserId()] = m_bindStates;
    SaveLocalFile();
}

void AuthManager::loadThirdAccountBindStateByLocalInfo() {
    auto known = g_UserThirdBindAllState.find(GetMainPlayer()->GetUserId());
    if (known != g_UserThirdBindAllState.end()) {
        m_bindStates = known->second;
        return;
    }
    m_bindStates = {{Bind_Passport, Bind_None}, {Bind_Google, Bind_None}, {Bind_GameCenter, Bind_None}};
    _saveBindStates();
}

void AuthManager::saveThirdAccountBindState(E_ThirdAccountBindType kind, int state) {
    // Leaves one present sign-in: with Passport current, saving Google as current turns Passport
    // into Bind_Other and Google into Bind_Current. setThirdAccountBindState alone doesn't demote
    // the others.
    if (state == Bind_Current) stopBeingCurrent(m_bindStates);
    setThirdAccountBindState(kind, state);
}

void AuthManager::setThirdAccountBindState(E_ThirdAccountBindType kind, int state) {
    m_bindStates[kind] = state;
    _saveBindStates();
}

int AuthManager::getThirdAccountBindStateByType(E_ThirdAccountBindType kind) const {
    auto found = m_bindStates.find(kind);
    return found == m_bindStates.end() ? int(Bind_None) : found->second;
}

bool AuthManager::getAllThirdAccountBindState() const {
    return std::ranges::any_of(m_bindStates, [](auto& entry) { return entry.second > Bind_None; });
}

void AuthManager::clearThirdAccountLoginState() {
    stopBeingCurrent(m_bindStates);
    _saveBindStates();
}

void AuthManager::clearOtherUseIdThirdAccountLoginState() {
    // Works on the saved copies and skips the present user, so where the account changes,
    // SetUserId must have run first.
    for (auto& [user, states] : g_UserThirdBindAllState)
        if (user != GetMainPlayer()->GetUserId()) stopBeingCurrent(states);
    SaveLocalFile();
}
