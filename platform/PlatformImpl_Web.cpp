// Web pages, the mask that waits for them, and translation.
#include "Classes/Auth/AccountService.h"
#include "Classes/Auth/AuthManager.h"
#include "Classes/Logic/Configuration.h"
#include "Classes/Logic/FormatText.h"
#include "Classes/Logic/Player.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/GuildWar/GVGChatFrame.h"
#include "engine/Action.h"
#include "engine/Format.h"
#include "engine/Sprite.h"
#include "localdata/VersionManager.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

// As web pages name the game's languages.
static const char* webLanguage() {
    switch (g_Lang) {
        case 1:
            return "tw";
        case 3:
        case 18:
            return "fr";
        case 4:
            return "de";
        case 5:
            return "ru";
        case 6:
            return "jp";
        case 7:
            return "cn";
        case 8:
            return "es";
        default:
            return "en";
    }
}

void PlatformImpl::UrlAddParam(const std::string& address, std::string& output) {
    output = address;
    const bool hasQuery = address.find('?') != address.npos;
    if (hasQuery && address.ends_with('&')) return;
    const AuthManager* account = AuthManager::m_pThis;
    const bool signedOn = !account->m_ssoToken.empty() && !g_strUrlPara2.empty();
    const std::string credential = urlEncode(signedOn ? account->m_ssoToken : account->m_accessKey);
    const std::string name = urlEncode(GetMainPlayer()->GetName()), device = urlEncode(g_strDeviceInfo);
    const std::string version = urlEncode(VersionManager::m_pThis->GetVersion());
    output += hasQuery ? '&' : '?';
    output += FormatText(signedOn ? g_strUrlPara2 : g_strUrlPara,
                         {credential, std::to_string(GetUserId()), name, version, device,
                          urlEncode(g_strDeviceSysVersion), device, version, webLanguage()});
}

void PlatformImpl::OpenGrowserSkip(const std::string& address, bool addParameters) {
    std::string page = address;
    if (addParameters) UrlAddParam(address, page);
    ShowMask();
    android_OpenBrowserSkip(page);
}

void PlatformImpl::BrowserToJump(const std::string& address, bool addParameters) {
    std::string page = address;
    if (addParameters) UrlAddParam(address.starts_with('*') ? g_strSubmitBugUrl : address, page);
    android_BrowserToJump(page);
}

void PlatformImpl::ShowMask() { Unbuilt("PlatformImpl::ShowMask"); }

// Stays as an empty control without a parent.
void PlatformImpl::HideMask() {
    if (!m_mask) return;
    m_mask->removeFromParent();
    m_mask->removeAllChildren();
}

void PlatformImpl::WebColosedNotice() {
    HideMask();
    GetMainPlayer()->CheckNotify();
    AuthManager::m_pThis->CheckRealName(true);
}

void PlatformImpl::openLiveWebcast() {
    const std::string name = GetMainPlayer()->GetName();
    if (!name.empty()) android_openLiveWebcast(std::to_string(GetUserId()), std::max(g_Lang - 1, 0), name);
}

void PlatformImpl::translateMessage(const std::string& text, int language, const void* key) {
    static const char* const Codes[] = {"zh-TW", "en", "fr", "de", "ru", "ja", "zh-CN", "es", "th", "ko",
                                        "id",    "tr", "it", "pt", "ar", "vi", "fa",    "fr", "my"};
    if (language < 1 || language > int(std::size(Codes))) return;
    android_translateMessage(std::to_string(reinterpret_cast<intptr_t>(key)), text, Codes[language - 1]);
}

void PlatformImpl::getTranslateResult(i64 key, const std::string& translation) {
    if (ChatFrame::m_pThis->IsExpanded())
        ChatFrame::m_pThis->TranslateResult(key, translation);
    else if (GVGChatFrame::m_pThis->IsExpanded())
        GVGChatFrame::m_pThis->TranslateResult(key, translation);
}
