// Web pages, the mask that waits for them, and translation.
#include "Classes/Auth/AccountService.h"
#include "Classes/Auth/AuthManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/GuildWar/GVGChatFrame.h"
#include "engine/Action.h"
#include "engine/Format.h"
#include "engine/Sprite.h"
#include "localdata/VersionManager.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "platform/WebHost.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

// The language as web pages name it.
static const char* webLanguage() {
    // The index is g_Lang itself: 4 gives "de", 7 gives "cn". The second French is turned into the
    // first before the lookup, and another number past the table, 9 or more, falls back to "en".
    constexpr const char* Names[] = {"en", "tw", "en", "fr", "de", "ru", "jp", "cn", "es"};
    const u8 language = g_Lang == Lang_SecondFrench ? u8(Lang_French) : g_Lang;
    return language < std::size(Names) ? Names[language] : "en";
}

// The parameters follow a '?', or a '&' if there is a query already. An address with a query that
// ends in '&' comes back as it is, with nothing added.
std::string PlatformImpl::UrlAddParam(const std::string& address) {
    const bool hasQuery = address.find('?') != address.npos;
    if (hasQuery && address.ends_with('&')) return address;
    const AuthManager* account = AuthManager::m_pThis;
    // One flag picks both the credential and the template, so that the token goes with
    // g_strUrlPara2 and the access key with g_strUrlPara. Both the token and the second template
    // must be there for the first pair.
    const bool signedOn = !account->m_ssoToken.empty() && !g_strUrlPara2.empty();
    const std::string credential = UrlEncodeKey(signedOn ? account->m_ssoToken : account->m_accessKey);
    // Encoded, because a '&' or '=' in a player's name would otherwise split the query.
    const std::string name = UrlEncode(GetMainPlayer()->GetName()), device = UrlEncode(g_strDeviceInfo);
    const std::string version = UrlEncode(VersionManager::m_pThis->GetVersion());
    // The values go over as a list without names, so the templates depend on their order; device
    // and version are in it twice.
    return address + (hasQuery ? '&' : '?') +
           FormatText(signedOn ? g_strUrlPara2 : g_strUrlPara,
                      {credential, GetUserId(), name, version, device, UrlEncode(g_strDeviceSysVersion), device,
                       version, webLanguage()});
}

// The parameters have the account's key. A letter or a notice may lead anywhere, and over open lines, where others can
// read along; only the stand-in server's pages lie on this machine. The deployment's own pages ask who needs help; its
// news and its page for accounts may lie in a social network, which isn't to know.
static bool mayKnowPlayers(const std::string& address) {
    // To the hosts from the settings come those of the pages below. A page whose address is empty
    // adds "" to the list.
    std::vector<std::string> hosts = Service::getTexts("hostsKnowingPlayers");
    for (const std::string& page : {g_strSubmitBugUrl, g_strLiveChatSupportUrl, g_strPayLiveChatUrl, g_strHPUrl,
                                    g_strShareawardsUrl, g_strGiftCodeUrl})
        hosts.push_back(WebHostOf(page));
    const std::string host = WebHostOf(address);
    // An https address with an '@' in its host has the host "", which could match such an entry
    // but for the test for empty. The whole host must be equal, so a listed one doesn't cover its
    // subdomains.
    return IsPrivate(address) && !host.empty() && std::ranges::count(hosts, host) > 0;
}

// The mask goes up before the page is opened, and WebColosedNotice takes it down. A page that
// mayn't know the player still opens, without the parameters.
void PlatformImpl::OpenGrowserSkip(const std::string& address, bool addParameters) {
    ShowMask();
    android_OpenBrowserSkip(addParameters && mayKnowPlayers(address) ? UrlAddParam(address) : address);
}

void PlatformImpl::BrowserToJump(const std::string& address, bool addParameters) {
    // With parameters asked for, an address that begins with '*' stands for g_strSubmitBugUrl;
    // otherwise it goes on as it is.
    const std::string& page = addParameters && address.starts_with('*') ? g_strSubmitBugUrl : address;
    android_BrowserToJump(addParameters && mayKnowPlayers(page) ? UrlAddParam(page) : page);
}

void GotoHeroPropWebShow() { PlatformImpl::getInstance()->OpenGrowserSkip(g_strHPUrl, true); }

void PlatformImpl::ShowMask() {
    constexpr int Pictures = 6, Priority = -9999, Above = 999;
    // The parent tells whether the mask is up, since HideMask leaves m_mask set.
    if (m_mask && m_mask->getParent()) return;
    Sprite* shade = Sprite::create("ui/res/shade.png.pvr.ccz");
    // Leaves before anything has changed: without the picture there is no mask, and no division by
    // its size.
    if (!shade->getTexture()) return;
    const Size window = D_UI::GetScreenSize();
    shade->setAnchor({0, 0});
    shade->setScaleX(window.width / shade->getContentSize().width);
    shade->setScaleY(window.height / shade->getContentSize().height);

    auto* mask = autorelease(new D_Control(Kind_Control, int(window.width), int(window.height)));
    m_mask = mask;
    mask->SetTouchEnable(true);
    mask->SetEvtPriority(Priority);
    mask->addChild(shade);
    Layer* layer = D_UI::m_pThis->GetUILayer();
    layer->setTouchEnabled(false);
    layer->addChild(mask, Above);

    // Loads 001.png to 006.png and passes over those that fail; with none, the plain shade
    // remains. Six pictures at 0.12 seconds each make a round of 0.72.
    std::vector<Ptr<SpriteFrame>> frames;
    for (int i = 1; i <= Pictures; ++i)
        if (Texture* picture = TextureCache::instance()->load(format("ui/res/interlude/%03d.png", i)))
            frames.push_back(SpriteFrame::create(picture, Rect({}, picture->getContentSize())));
    if (frames.empty()) return;
    Sprite* interlude = Sprite::create(frames[0]);
    interlude->setPosition(window.width / 2, window.height / 2);
    interlude->runAction(act::forever(act::animate(frames, 0.12f)));
    mask->addChild(interlude);
}

// The mask stays as an empty control without a parent.
void PlatformImpl::HideMask() {
    // Null until the first ShowMask. Once the mask has lost its parent, the next ShowMask builds a
    // new one.
    if (!m_mask) return;
    m_mask->removeFromParent();
    m_mask->removeAllChildren();
}

void PlatformImpl::WebColosedNotice() {
    HideMask();
    my<Player_Notify>()->CheckNotify();
    AuthManager::m_pThis->CheckRealName(true);
}

void PlatformImpl::openLiveWebcast() {
    const std::string name = GetMainPlayer()->GetName();
    // The language is counted from 0 here: g_Lang 7 becomes 6, and 0 stays 0 instead of turning
    // into -1.
    if (!name.empty()) android_openLiveWebcast(std::to_string(GetUserId()), std::max(g_Lang - 1, 0), name);
}

void PlatformImpl::translateMessage(const std::string& text, int language, const void* key) {
    static const char* const Codes[] = {"zh-TW", "en", "fr", "de", "ru", "ja", "zh-CN", "es", "th", "ko",
                                        "id",    "tr", "it", "pt", "ar", "vi", "fa",    "fr", "my"};
    // Here languages count from 1: 1 is "zh-TW", 18 is "fr" again, and 0 or 20 sends nothing.
    if (language < 1 || language > int(std::size(Codes))) return;
    // The key travels as a decimal number, the form in which getTranslateResult takes it; nothing
    // here reads what it points to.
    android_translateMessage(std::to_string(reinterpret_cast<intptr_t>(key)), text, Codes[language - 1]);
}

// Each chat knows its own lines by the key, and may have been closed since one was tapped.
void PlatformImpl::getTranslateResult(i64 key, const std::string& translation) {
    ChatFrame::m_pThis->TranslateResult(key, translation);
    if (auto* warChat = GVGChatFrame::m_pThis.existing()) warChat->TranslateResult(key, translation);
}
