/*
 * Picks the XML configuration for the player's language and spreads its root attributes over
 * global settings. LoadConfigFile chooses the name and falls back to the general file;
 * _LoadConfigFile does the reading. GameLogic itself keeps the list m_configUrls, which the login
 * walks through in order, and the flag for the test configuration. The attributes have to be read
 * first, because the hero text, the test services and the platform's game ID build on them or
 * replace them.
 */
#include <tinyxml2.h>

#include "Classes/Auth/AuthManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/NamedValue.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "engine/Files.h"
#include "localdata/AssetsManagerEx.h"
#include "localdata/VersionManager.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "xml/Tinyxml_loader.h"

static constexpr const char* General = "config.xml";

// Each language without a case of its own, 0 among them, gets the general file. LoadConfigFile
// compares the returned pointer with General, not the text, so the default has to return that very
// constant.
static const char* languageFile() {
    switch (g_Lang) {
        case 3:
            return "config_fr.xml";
        case 4:
            return "config_de.xml";
        case 5:
            return "config_ru.xml";
        case 6:
            return "config_jp.xml";
        case 8:
            return "config_es.xml";
        case 9:
            return "config_th.xml";
        case 10:
            return "config_kr.xml";
        case 11:
            return "config_id.xml";
        case 12:
            return "config_tr.xml";
        case 13:
            return "config_it.xml";
        case 14:
            return "config_pt.xml";
        case 16:
            return "config_vn.xml";
        default:
            return General;
    }
}

bool GameLogic::LoadConfigFile() {
    // Replaces only a language of 0, and only if one of the two flags is set. A negative answer
    // from the system becomes 0, since the cast to u8 would turn -1 into 255.
    if (!g_Lang && (g_bAmazonLanguage || g_bIsMultidexLanguage))
        g_Lang = static_cast<u8>(std::max(PlatformImpl::getInstance()->getSysLanguage(), 0));
    constexpr u8 WithoutFallback = Lang_Russian;
    // Content without this language has no such file.
    const char* file = languageFile();
    // A final file gets no second try: if the file for WithoutFallback exists but can't be read,
    // the result is false instead of the general settings.
    const bool isFinal = file == General || (g_Lang == WithoutFallback && engine::Files::instance()->exists(file));
    return _LoadConfigFile(file) || (!isFinal && _LoadConfigFile(General));
}

bool GameLogic::_LoadConfigFile(const char* name) {
    const auto document = Tinyxml_loader::LoadTiXmlCodument(name);
    const tinyxml2::XMLElement* root = document ? document->RootElement() : nullptr;
    // Leaves before any setting is touched, so the caller can try another file without traces of
    // this one.
    if (!root) return false;

    int serverControl = 0;
    std::array<std::string, 3> urls;
    std::string resourceVersion, heroCollocation;
    // An attribute that the file lacks leaves its target alone. These texts and g_CashShopSeq are
    // therefore emptied first, while the other globals keep what an earlier file gave them.
    for (std::string* text :
         {&g_bDiscordUrl, &g_bTGUrl, &g_bWhatsAppUrl, &g_strUrlPara2, &g_strGMMailInfo, &g_WPshopUrl})
        text->clear();
    g_CashShopSeq.clear();

    const NamedValue attributes[] = {
        {"ServerControl", &serverControl},
        {"Url1", &urls[0]},
        {"Url2", &urls[1]},
        {"Url3", &urls[2]},
        {"RsVersion", &resourceVersion},
        {"ClientSign", &g_nClientSign},
        {"ClientSign2", &g_nClientSign2},
        {"GameID", &g_GameID},
        {"LivechatSupport", &g_strLiveChatSupportUrl},
        {"TermsofServiceUrl", &g_strTermsofServiceUrl},
        {"PrivacyPolicyUrl", &g_strPrivacyPolicyUrl},
        {"InfoCollectUrl", &g_strInfoCollectUrl},
        {"ToThreeInfoCollectUrl", &g_strPersonalInfoCollectUrl},
        {"CashShopUrl", &g_strCashShopUrl},
        {"GiftCodeUrl", &g_strGiftCodeUrl},
        {"HandsShopUrl", &g_strHandsShopUrl},
        {"InstagramUrl", &g_strInstagramUrl},
        {"HeroCollocation", &heroCollocation},
        {"AppStoreUrl", &VersionManager::m_pThis->m_updateUrl},
        {"DiscordURL", &g_bDiscordUrl},
        {"TGURL", &g_bTGUrl},
        {"WhatsAppURL", &g_bWhatsAppUrl},
        {"GameVideoPushUrl", &g_strGameVideoPushUrl},
        {"GameVideoPullUrl", &g_strGameVideoPullUrl},
        {"CloudDataPushUrl", &g_strCloudDataPushUrl},
        {"CloudDataPullUrl", &g_strCloudDataPullUrl},
        {"GMMail", &g_strGMMailInfo},
        {"WPshopUrl", &g_WPshopUrl},
        {"UrlPara", &g_strUrlPara},
        {"UrlPara2", &g_strUrlPara2},
        {"IPv6DomainName", &g_IPv6DomainName},
        {"CashShopSeq", &g_CashShopSeq},
        {"Forum", &g_strForumUrl},
        {"ForumVk", &g_strForumVkUrl},
        {"HPUrl", &g_strHPUrl},
        {"SubmitBug", &g_strSubmitBugUrl},
        {"PayLivechatSupport", &g_strPayLiveChatUrl},
        {"OnlineEvt", &g_strOnlineEvtUrl},
        {"EventUrl", &g_strEventUrl},
        {"EventUrlEx", &g_strEventUrlEx},
        {"GiftBagUrl", &g_strGiftBagUrl},
        {"ShareawardsUrl", &g_strShareawardsUrl},
        {"FackBookUrl", &g_strFackBookUrl},
        {"TapJoy", &g_bTapJoy},
    };
    for (const NamedValue& attribute : attributes)
        if (const char* text = root->Attribute(attribute.name)) attribute.Set(text);

    // Needs the g_GameID that the loop has just read: with a GameID of 12, the place %d is filled
    // with 12.
    if (!heroCollocation.empty()) g_strHeroCollocation = FillPlaces(heroCollocation, "%d", {std::to_string(g_GameID)});
    // Applies only while the present version converts to 0, so a version that is already known
    // isn't overwritten.
    if (!resourceVersion.empty() && !Version_StrToInt(AssetsManagerEx::getVersion()))
        AssetsManagerEx::setVersion(resourceVersion);

    m_testConfiguration = serverControl == 1;
    // Has to follow the loop, because it replaces addresses that the loop may have set.
    if (m_testConfiguration) urls = _useTestServices();
    m_configUrls.clear();
    // Empty addresses are dropped and the order is kept. With only Url1 and Url3 given, the list
    // has two entries, and _requestSrvInfo turns to the stored copy on its third attempt.
    for (const std::string& url : urls)
        if (!url.empty()) m_configUrls.push_back(url);
    m_shopRequestTime = {};  // so that the first request is sent at once
    PlatformImpl* platform = PlatformImpl::getInstance();
    platform->SetGameId(g_GameID, AuthManager::m_pThis->GetPublicKey());
    platform->SetScoreURL(Service::getText("reportService") + "/score");
    return true;
}

// Overwrites five global addresses and returns one server address three times, so that the login
// asks it up to three times before it reads the stored copy. The game ID in these addresses is the
// service's testGameId, not g_GameID.
std::array<std::string, 3> GameLogic::_useTestServices() {
    const std::string host = Service::getText("testHost"), game = Service::getText("testGameId");
    const std::string config = host + "/appconf/" + game;
    g_strCashShopUrl = host + "/api/get_game_card.php?g_id=" + game + "&p_name=android";
    g_strEventUrl = config + "/event_config_test";
    g_strEventUrlEx = config + "/promotion_event_config_test";
    g_strGiftBagUrl = host + "/api/get_promotion_giftbag_config_test.php?g_id=" + game + "&kvoid=%s";
    g_strShareawardsUrl = host + "/event/share/?g_id=" + game;
    const std::string server = config + "/server_config_test";
    return {server, server, server};
}
