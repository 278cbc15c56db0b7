/*
 * Carries calls in both directions between the game and Android. What the game asks goes down to
 * android_ functions, some of it turned into text first; what the host answers goes up to
 * AuthManager or to the frame concerned. The managers and frames are reached by their m_pThis
 * pointers without a test, so they must exist before an answer is passed on.
 */
#include "platform/PlatformImpl.h"

#include "Classes/Auth/AccountService.h"
#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Task/Player_CashReward.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/PushHandler.h"
#include "Classes/UI/Chat/ChatAcusationFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/GuildWar/GVGChatFrame.h"
#include "Classes/UI/Login/NoticeVersionFrame.h"
#include "Classes/UI/Main/NewSettingConfirmFrame.h"
#include "Classes/UI/Main/NotifyPermissionAlertFrame.h"
#include "Classes/UI/System/CreateIdAlertFrame.h"
#include "Classes/UI/System/GuardianVerificationFrame.h"
#include "Classes/UI/System/SettingNewFrame.h"
#include "engine/Node.h"
#include "uitoolkit/D_UI.h"

PlatformImpl* PlatformImpl::getInstance() {
    // The object is made at the first call. The static is a plain pointer, so the object isn't
    // destroyed with the other statics when the process ends.
    static auto* instance = new PlatformImpl;
    return instance;
}

PlatformImpl::~PlatformImpl() = default;

// ---- device and edition

const std::string& PlatformImpl::GetMacAddressEx() {
    // An empty string means "not asked yet". If the device answers with an empty one, nothing is
    // remembered and the next call asks again.
    if (m_guestId.empty()) m_guestId = android_GetMacAddressEx();
    return m_guestId;
}

int PlatformImpl::getSysLanguage() {
    // Unless one of these two switches is on, the system's language isn't even looked up.
    if (!g_bAmazonLanguage && !g_bIsMultidexLanguage) return -1;
    static const std::map<std::string, int> Numbers = {{"en", 2},  {"fr", 3},  {"de", 4},  {"ru", 5},  {"ja", 6},
                                                       {"es", 8},  {"th", 9},  {"ko", 10}, {"in", 11}, {"tr", 12},
                                                       {"it", 13}, {"pt", 14}, {"vi", 16}};
    // The code must match a key exactly: "de" gives 4, while "zh" or "en_US" isn't in the table
    // and gives -1, just as if the switches were off.
    auto number = Numbers.find(android_getSysLanguage());
    return number == Numbers.end() ? -1 : number->second;
}

void PlatformImpl::SetScreenOffset(int left, int right) { D_UI::m_pThis->SetScreenOffset(left, right); }

void PlatformImpl::SetEditIMBOffset(int offset) {
    // The ordinary chat goes first if both frames are shown. If neither is, the offset is dropped
    // and not kept for a frame that opens later.
    if (ChatFrame::m_pThis->IsShow())
        ChatFrame::m_pThis->setChatEditIMBOffset(offset);
    else if (GVGChatFrame::m_pThis->IsShow())
        GVGChatFrame::m_pThis->setChatEditIMBOffset(offset);
}

// ---- accounts

std::string PlatformImpl::GMailToken(const std::string& text) {
    android_GMailToken(text);
    return "";
}

void PlatformImpl::SetUserDetails() {
    android_SetUserDetails(std::to_string(GetUserId()), AuthManager::m_pThis->m_accessKey);
}

// Only the number goes on to Android; the second argument, the public key in the declaration, is
// ignored here.
void PlatformImpl::SetGameId(int game, const std::string&) { android_setGameId(game); }

void PlatformImpl::onLoginResultByThird(const std::string& account, const std::string& accessKey, int kind,
                                        const std::string& mail) {
    // The number is cast without a test, so E_ThirdAccountBindType has to keep the values that the
    // host sends: 1 for the passport, 2 for Google.
    AuthManager::m_pThis->RespLoginResultByThird(account, accessKey, E_ThirdAccountBindType(kind), mail);
}

void PlatformImpl::onSetSSOToken(const std::string& token) { AuthManager::m_pThis->SetSSOToken(token); }

void PlatformImpl::onKvoPassporBindResult(int state) {
    // The state is stored before the refresh, so that a frame which asks AuthManager finds the new
    // one.
    AuthManager::m_pThis->saveThirdAccountBindState(Bind_Passport, state);
    NewSettingConfirmFrame::m_pThis->RefreshBindState();
}

void PlatformImpl::onBindGameCenterResult(int state) {
    AuthManager::m_pThis->setThirdAccountBindState(Bind_GameCenter, state);
    NewSettingConfirmFrame::m_pThis->RefreshBindState();
}

void PlatformImpl::onCheckBindGameCenterResult(int state) {
    // Unlike the result of a binding, the result of a mere check is saved without refreshing the
    // settings frame.
    AuthManager::m_pThis->saveThirdAccountBindState(Bind_GameCenter, state);
}

void PlatformImpl::onKvoPassportShowTip() {
    NewSettingConfirmFrame::m_pThis->Close(true);
    CreateIdAlertFrame::m_pThis->Show(true);
    // The callback ignores both of its arguments: however the player leaves the offer, he gets
    // back to the account settings that were closed above.
    CreateIdAlertFrame::m_pThis->SetCallback([](bool, int) { NewSettingConfirmFrame::m_pThis->Show(Account_Change); });
}

// ---- messages, reports and friends

void PlatformImpl::InviteOldFriendCallback(bool invited) {
    if (invited) my<Player_CashReward>()->CompletedCashReward(11);
}

void PlatformImpl::onKvoPassportShowMsgTip(int textId, int number) {
    const char* text = GetTextInfo(textId);
    // Since -1 stands for "no number", it can't be shown as a number itself. The text is then used
    // as it is, without passing through FormatText.
    MsgInfoFrame::m_pThis->ShowMsg(number == -1 ? text : FormatText(text, {number}));
}

// The text may be the address of a page that was to know the player. Whoever sees the display mustn't get his keys.
void PlatformImpl::onShowClientMsg(int textId, const std::string& text) {
    std::string shown = text;
    // Inside an address a key stands in its encoded form, so that form is searched for. The work
    // is done on a copy, as the caller's text must stay whole.
    for (const std::string& key : {AuthManager::m_pThis->m_accessKey, AuthManager::m_pThis->m_ssoToken})
        Replace_all(shown, UrlEncodeKey(key), "...");
    MsgInfoFrame::m_pThis->ShowMsg(GetTextInfo(textId) + shown);
}

void PlatformImpl::onReportingInGame(const std::string& a, const std::string& b, const std::string& c,
                                     ReportingType kind, const std::string& d) {
    // The kind crosses over as its decimal number in a string, so renumbering ReportingType
    // changes what the host receives.
    android_onReportingInGame(a, b, c, std::to_string(kind), d);
}

void PlatformImpl::onReportResult(int result, const std::string& text, bool close) {
    // The result picks the message: 0 shows text 150, 2 shows text 152. Going through
    // onShowClientMsg also blanks the player's keys in the added text.
    onShowClientMsg(result + 150, text);
    // The wait ends whatever the result was, even if the frame stays open; without this no further
    // report could be made.
    ChatAcusationFrame::m_pThis->SetPending(false);
    if (close) ChatAcusationFrame::m_pThis->Close(false);
}

void PlatformImpl::onSetQSRRedState(bool red) { SettingNewFrame::m_pThis->SetQSRRedState(red); }

// atoll reads up to the first character that is no digit: "12ab" gives 12, and an empty text gives
// 0. The request is sent in these cases too.
void PlatformImpl::onOfflineNotifyReceiver(const std::string& userId) { RequestPushUser(atoll(userId.c_str())); }

// ---- tracking

void PlatformImpl::trackingEvent(const std::string& name, const std::string& value, int type) {
    // The type picks the receivers: 1 sends to EC only, 2 to AF, FBCPE and EC, 3 to AF and FBCPE.
    // With another number the event goes nowhere, without a message.
    if (type == 2 || type == 3) {
        android_TrackingAFEvent(name, value);
        android_trackingFBCPEEvent(name, value);
    }
    if (type == 1 || type == 2) android_TrackingECEvent(name, value);
}

// ---- consent, agreements and permissions

void PlatformImpl::restoreAssignedAgreementsCallBack(int code, const std::string& text) {
    SettingNewFrame::m_pThis->RefreshAccount(code, text);
}

void PlatformImpl::onEUProtocolResult(bool a, bool b) { NoticeVersionFrame::m_pThis->setEUProtocol(a, b); }

void PlatformImpl::onGuardianVerificationResult(bool required, bool verified, bool finished) {
    GuardianVerificationFrame::m_pThis->setGuardianVerification(required, verified, finished);
}

void PlatformImpl::showRequestPermissionDialog(const std::string& title, const std::string& content,
                                               const std::string& left, const std::string& right) {
    NotifyPermissionAlertFrame::m_pThis->Show(title, content, left, right);
}
