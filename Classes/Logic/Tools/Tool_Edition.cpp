/*
 * Answers what this client may offer, from the language, the configuration, the edition and the
 * account's flags, and passes small requests on to the screens and the platform. The answers are
 * worked out anew at each call, so they follow a change of these settings.
 */
#include "Classes/Logic/Tools/Tool_Edition.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Stage.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "localdata/PushConfig.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"

// Features that the server has switched off for this account
enum Feature : u8 { NoOfferWall = 1, NoVideos = 2 };
// Each feature is one bit of the flags, so a new one needs the next power of two.
static bool isOff(Feature feature) { return Player_Role::GetRole().featureFlags & feature; }

bool IsArial() { return g_Lang == Lang_Arabic; }
bool IsUIVer(u8 version) { return g_nUIVer >= version; }
bool IsKvoIOSVersion() { return false; }
bool IsGPCurrencyPriceFlag() { return !Service::isEdition("editionsWithPlainPrices"); }
bool IsAdsGameIDFlag() { return !isOff(NoVideos) && !Service::isEdition("editionsWithoutVideos"); }
bool IsTapjoyFlag() { return !isOff(NoOfferWall) && !Service::isEdition("editionsWithoutOfferWall"); }
bool IsPushOfferFlag() { return !Service::isEdition("editionsWithoutPushOffers"); }
bool IsShowForum() { return Service::isEdition("forumEditions") && !g_strForumUrl.empty(); }

bool IsSubscribeFlag() {
    // Only editions in that list also depend on the language; for the others the switch alone
    // decides.
    return g_bIsSubscribeOpen &&
           (!Service::isEdition("editionsSubscribingByLanguage") || PlatformImpl::IsMultidexLanguage());
}

void ShowMsg(int textId) { MsgInfoFrame::m_pThis->ShowMsgWithTextID(textId); }

void PushMessage(E_PushConfigType kind, int textId, bool mark) {
    if (!PushConfig::GetPushConfigState(kind) || g_bAmazonLanguage || !IsPushOfferFlag() || !g_bPushFlag) return;
    const std::string text = GetTextInfo(textId);
    if (!text.empty()) PlatformImpl::pushMessage(text, kind);
    // The state is updated even if the text is empty and nothing was sent.
    PushConfig::UpdatePushConfigPush(kind, mark);
}

void DoCheckNotify(bool request) { Stage::m_pThis->CheckNotify(request); }

void SetFontTTF(bool on) {
    // Stores the new value and compares the old one, so a call without a change doesn't restart
    // anything.
    if (std::exchange(g_IsFontTTF, on) == on) return;
    // The flag is already set here, so the reload sees the new value. The connection is put to
    // idle before the login starts again.
    GameLogic::m_pThis->ReloadGame();
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    GameLogic::m_pThis->ConnectLoginSrv();
}
