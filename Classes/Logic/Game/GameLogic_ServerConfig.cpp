/*
 * Turns the configuration document of the login into game-wide values, a list of login servers and
 * the next step the player sees. Tables pair an element's name with a pointer to its target, and
 * one reader fills them section by section: what matters only for this login goes to a Notices
 * object, the rest to globals and VersionManager. Once all is read, the package address is
 * checked; then the new update screen, a maintenance notice, an update or the agreements follow,
 * in that order of precedence. The same tables serve a separate check that reports faults in a
 * document without applying it.
 */
#include <tinyxml2.h>

#include "Classes/DBC/Find.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/ServerConfig.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/NamedValue.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Login/IterationUpdateFrame.h"
#include "Classes/UI/Login/LoginFrame.h"
#include "Classes/UI/System/AnnounceFrame.h"
#include "Classes/UI/System/UpdateFrame.h"
#include "Classes/UI/System/UpdateRewardFrame.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "localdata/VersionManager.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "platform/WebHost.h"
#include "xml/KqPublic.h"

using KqPublic::Number;
using tinyxml2::XMLElement;

namespace {

// Values of the document that only concern the present login.
struct Notices {
    // These numbers count as set only above 0. A fresh object is used for each document, so no
    // notice of an earlier login can linger.
    int isMaintain = 0, isUpdate = 0, realName = 0;
    bool newUI = false;
    // maintain, which has places for the start and the end, is preferred to message, and likewise
    // update to content; message and content are the fallbacks.
    std::string message, maintain, maintainStart, maintainEnd, whiteList;
    std::string content, update, updateUrl, serviceUrl, packageUrl, packageVersion;
};

using Values = std::vector<NamedValue>;

// Elements without text change nothing.
void read(const XMLElement& section, const Values& values) {
    // Names are compared with their case. If an element occurs twice, the later one that has text
    // wins.
    for (const XMLElement* element = section.FirstChildElement(); element; element = element->NextSiblingElement())
        for (const NamedValue& value : values)
            if (element->GetText() && !strcmp(element->Name(), value.name)) value.Set(element->GetText());
}

// The table holds pointers into notices, so it mustn't outlive that object. FaultsOf() uses this
// table too, so an element added here is known to the check at once.
Values updateValues(Notices& notices) {
    VersionManager* versions = VersionManager::m_pThis;
    // clang-format off
    return {
        {"isMaintain", &notices.isMaintain},
        {"Message", &notices.message},
        {"maintainStart", &notices.maintainStart},
        {"maintainEnd", &notices.maintainEnd},
        {"KVOIDWhiteList", &notices.whiteList},
        {"isUpdate", &notices.isUpdate},
        {"content", &notices.content},
        {"NewUI", &notices.newUI},
        {"UpdateUrl", &notices.updateUrl},
        {"ServiceUrl", &notices.serviceUrl},
        {"package_url", &notices.packageUrl},
        {"package_version", &notices.packageVersion},
        {"url", &versions->m_updateUrl},
        {"version", &versions->m_latestVersion},
        {"version_prompt", &versions->m_promptVersion},
        {"VersionReward", &g_VersionReward},
        {"VersionNum", &g_HeroPropWebShowVersionNum},
        {"bulletin_content", &g_strBulletinContent},
        {"showLoginTips", &g_bBulletinShowFlag},
        {"loginTipsStart", &g_strBulletinTimeStart},
        {"loginTipsEnd", &g_strBulletinTimeEnd},
        {"download_address", &g_bDownloadAddress},
        {"kqdata_version", &g_bData_version},
        {"kqdata_size", &g_bData_size},
        {"kqdata_md5", &g_bData_md5},
        {"lan_version", &g_sLanVersion},
        {"lan_size", &g_sLanSize},
        {"lan_md5", &g_sLanMD5},
        {"CashShowFlag", &g_bCashShowFlag},
        {"OfferShowFlag", &g_bTapJoy},
        {"H5LiveShowFlag", &g_bH5LiveShow},
        {"RateShowFlag", &g_bShowGooglePraise},
        {"GemShowFlag", &g_bShowGemBuy},
        {"GiftCodeShowFlag", &g_bGiftCodeShowFlag},
        {"VideoOfferShowFlag", &g_bVideoOfferShowFlag},
        {"SupersonicShowFlag", &g_bSupersonicShowFlag},
        {"SupersonAndFyberShowFlag", &g_bSupersonAndFyberShowFlag},
        {"LinkShowFlag", &g_bLinkShowFlag},
        {"TapCashOfferShowFlag", &g_bTapcashOfferShowFlag},
        {"AdmobFlag", &g_bAdmobFlag},
        {"PushFlag", &g_bPushFlag},
        {"IsSubscribeOpen", &g_bIsSubscribeOpen},
        {"PrimeMemberShipFlag", &g_bPrimeMemberShipFlag},
    };
    // clang-format on
}

// The targets are all globals, so no Notices object is needed. Apart from the two payment values
// that forgetLast() resets, they keep their last value if a document doesn't name them.
Values clientValues() {
    return {
        {"CashShopSeq", &g_CashShopSeq},
        {"GameVideoPushUrl", &g_strGameVideoPushUrl},
        {"GameVideoPullUrl", &g_strGameVideoPullUrl},
        {"CloudDataPushUrl", &g_strCloudDataPushUrl},
        {"CloudDataPullUrl", &g_strCloudDataPullUrl},
        {"DiscordURL", &g_bDiscordUrl},
        {"TGURL", &g_bTGUrl},
        {"WhatsAppURL", &g_bWhatsAppUrl},
        {"IsThirdPaymentOpen", &g_bIsThirdPaymentOpen},
        {"RUThirdPaymentUrl", &g_sRUThirdPaymentUrl},
    };
}

void readClient(const XMLElement& section) {
    read(section, clientValues());
    // The platform layer hears of the flag only if the element is there. It is handed the global,
    // so read() has to come first.
    if (section.FirstChildElement("IsThirdPaymentOpen"))
        PlatformImpl::getInstance()->SetIsThirdPaymentOpen(g_bIsThirdPaymentOpen);
}

// Resets values that only the present document may set.
void forgetLast() {
    // Without this, an element left out of the new document would keep its old value: a former
    // version_prompt, for example, could go on demanding an update.
    for (std::string* text : {&VersionManager::m_pThis->m_latestVersion, &VersionManager::m_pThis->m_promptVersion,
                              &g_bDownloadAddress, &g_sLanVersion, &g_sLanSize, &g_sLanMD5, &g_bData_version,
                              &g_bData_size, &g_bData_md5, &g_sRUThirdPaymentUrl})
        text->clear();
    g_bIsSubscribeOpen = g_bPrimeMemberShipFlag = g_bIsThirdPaymentOpen = false;
    g_VersionReward.clear();
}

// The list begins with a prefix; all other entries are digests of the prefix and a user's id.
bool isOnWhiteList(const std::string& list) {
    const i64 user = GetMainPlayer()->GetUserId();
    const auto parts = SplitStdString(list, ",");
    // A usable list has the prefix and at least one digest. Ids below 1 never match, whatever the
    // list holds.
    if (user < 1 || parts.size() < 2) return false;
    // For the prefix abc and the user 42, the digest of abc42 is looked for. The search starts at
    // the second part, so the prefix itself can't match.
    return std::find(parts.begin() + 1, parts.end(), CMD5::MDString(parts[0] + std::to_string(user))) != parts.end();
}

void announce(E_AnnounceType type, const std::string& text) {
    AnnounceFrame::m_pThis->Show(type);
    AnnounceFrame::m_pThis->SetAnnounce(text);
}

// Kept as texts, these versions are compared as numbers.
bool isWhole(std::string_view name) { return name == "kqdata_version" || name == "lan_version"; }

}  // namespace

// Checks a document without applying it: the tables only lend their names and kinds, and no value
// is set. Each fault becomes one text that starts with the element's line, and an empty result
// means that none was found.
std::vector<std::string> FaultsOf(const XMLElement& configuration) {
    Notices notices;
    const std::map<std::string_view, Values> sections = {{"Update", updateValues(notices)},
                                                         {"Client", clientValues()},
                                                         {"LoginServer", {}},
                                                         {"Compliance", {}},
                                                         {"Messages", {}},
                                                         {"_", {}}};
    std::vector<std::string> faults;
    const auto tell = [&](const XMLElement& element, const std::string& fault) {
        faults.push_back(std::to_string(element.GetLineNum()) + ": <" + element.Name() + "> " + fault);
    };
    for (const XMLElement* section = configuration.FirstChildElement(); section;
         section = section->NextSiblingElement()) {
        const Values* values = Find(sections, std::string_view(section->Name()));
        if (!values) tell(*section, "is no section, such as <Update>");
        // A section that is unknown or has an empty table yields no entry, so the loop is skipped.
        // The contents of LoginServer, Compliance, Messages and _ are therefore not checked.
        const XMLElement* entry = values && !values->empty() ? section->FirstChildElement() : nullptr;
        for (; entry; entry = entry->NextSiblingElement()) {
            // An entry gets at most one fault. One digit is enough to pass as a number, so 1x
            // passes and yes doesn't; only the versions kept as texts are held to whole numbers.
            // Elements without text pass, because read() ignores them.
            const auto value = std::ranges::find(*values, std::string_view(entry->Name()),
                                                 [](const auto& v) { return std::string_view(v.name); });
            if (value == values->end())
                tell(*entry, "isn't known in <" + std::string(section->Name()) + ">");
            else if (value->IsNumber() && entry->GetText() && !strpbrk(entry->GetText(), "0123456789"))
                tell(*entry, "is \"" + std::string(entry->GetText()) + "\", which is no number and counts as 0");
            else if (isWhole(entry->Name()) && entry->GetText() && !KqPublic::IsNumeric(entry->GetText()))
                tell(*entry, "is \"" + std::string(entry->GetText()) + "\", which is no whole number and counts as " +
                                 std::to_string(Number(entry->GetText())));
        }
    }
    return faults;
}

// If the platform layer can't ask, the player has agreed to nothing, and the login goes on.
static void checkAgreements() {
    if (!PlatformImpl::checkAgreementsPendingSigningState.callIfPresent()) GameLogic::m_pThis->CheckAgreementsEnd();
}

// True means that a next step of the login was chosen, false that there is no usable document or
// that it names no login server. The old servers are dropped first, so they can't outlast a failed
// load.
bool GameLogic::_loadServerConfig(const tinyxml2::XMLDocument* document) {
    m_loginServers.clear();
    m_lastLoginServer.reset();
    if (!document) return false;
    LoginFrame::m_pThis->SetTips(GetTextInfo(512));
    const XMLElement* root = document->RootElement();
    if (!root || !root->FirstChildElement()) return false;

    // This comes after the checks above, so a missing or empty document leaves the last values as
    // they were.
    forgetLast();
    Notices notices;
    // Sections may come in any order and more than once: login servers add up, while for single
    // values the last text counts.
    for (const XMLElement* section = root->FirstChildElement(); section; section = section->NextSiblingElement()) {
        const std::string_view name = section->Name();
        if (name == "Update") read(*section, updateValues(notices));
        if (name == "Client") readClient(*section);
        if (name == "LoginServer") _readLoginServers(*section);
        // Unlike the values in the tables, the trailer is cleared by an element without text.
        if (name == "_") m_configTrailer = section->GetText() ? section->GetText() : "";
        if (name == "Compliance" && Service::isEdition("vietnameseEditions"))
            read(*section, {{"realname", &notices.realName}});
        if (name != "Messages") continue;
        // There may be several content elements. They are read in turn, so a later text replaces
        // an earlier one of the same name.
        for (const XMLElement* content = section->FirstChildElement("content"); content;
             content = content->NextSiblingElement("content"))
            read(*content,
                 {{"maintain", &notices.maintain}, {"bulletin", &g_strBulletinContent2}, {"update", &notices.update}});
    }
    if (notices.realName > 0) g_bIsVNRealname = true;
    // Without an address the player couldn't get past the update. A package's files stand before all others, so nobody
    // on an open line may bring or name one.
    const bool hasPackage = notices.packageUrl.find(".zip") != std::string::npos && IsPrivate(notices.packageUrl) &&
                            std::ranges::all_of(m_configUrls, IsPrivate);
    // Only an address that was given but refused is logged. A single configured address that isn't
    // private is enough to refuse it, even if another one delivered this document.
    if (!hasPackage && !notices.packageUrl.empty())
        engine::log("no package from %s: it has to be a zip, and https has to bring it and the servers' configuration",
                    engine::WithoutQuery(notices.packageUrl).c_str());
    // Address and version are emptied together, and also for an acceptable package if the edition
    // doesn't use any. UpdateFrame is told in either case.
    if (!hasPackage || !Service::isEdition("editionsWithResourcePackages"))
        notices.packageUrl = notices.packageVersion = "";
    UpdateFrame::m_pThis->InitPackageUrl(notices.packageUrl, notices.packageVersion, "");
    // The values above have been taken over by now, and returning false doesn't undo that.
    if (m_loginServers.empty()) return false;
    PlatformImpl::getInstance()->onKvoCreateAppconfig(m_configHeader, m_configTrailer);

    // The next step of the login is the first of these that applies.
    if (notices.newUI && !PlatformImpl::getInstance()->IsMultidexLanguage()) {
        // This screen replaces all the steps below, so neither maintenance nor versions are looked
        // at.
        IterationUpdateFrame::m_pThis->Show(notices.updateUrl, notices.serviceUrl);
        return true;
    }
    // A stored copy can't know whether the game is still closed. If it is, its servers say so.
    const bool isCopy = m_configAttempts > m_configUrls.size();
    // With three addresses, the fourth attempt counts as the stored copy, and its maintenance flag
    // is ignored. The white list only spares a player this notice; the version check below still
    // applies.
    if (notices.isMaintain > 0 && !isCopy && !isOnWhiteList(notices.whiteList)) {
        announce(Announce_Maintenance,
                 notices.maintain.empty()
                     ? notices.message
                     : FillPlaces(notices.maintain, "%s", {notices.maintainStart, notices.maintainEnd}));
        return true;
    }
    VersionManager* versions = VersionManager::m_pThis;
    const auto version = Version_StrToInt(versions->GetVersion());
    // Say the versions are, as numbers, 10 for the game, 9 for the prompt and 12 for the latest:
    // the update is due, but required only if isUpdate is above 0. With 11 for the prompt it is
    // required in any case.
    const bool isBelowPrompt = version < Version_StrToInt(versions->m_promptVersion);
    const bool isDue = isBelowPrompt || version < Version_StrToInt(versions->m_latestVersion);
    const bool isRequired = isBelowPrompt || notices.isUpdate > 0;
    // m_skipUpdate passes over required updates as well. The prompt version is tested once more in
    // _enterState(), when the city is entered.
    if (!isDue || m_skipUpdate)
        checkAgreements();
    else if (!g_VersionReward.empty())
        UpdateRewardFrame::m_pThis->Show(isRequired);
    else
        announce(isRequired ? Announce_RequiredUpdate : Announce_Update,
                 notices.update.empty() ? notices.content : notices.update);
    return true;
}

// Each entry holds the host and the port; the elements' names don't matter.
void GameLogic::_readLoginServers(const XMLElement& section) {
    // Entries are added to what is there, so the caller has to empty the list before the first
    // section.
    for (const XMLElement* server = section.FirstChildElement(); server; server = server->NextSiblingElement()) {
        const XMLElement* host = server->FirstChildElement();
        const XMLElement* port = host ? host->NextSiblingElement() : nullptr;
        // The first child is the host and the second the port; further ones are ignored. An entry
        // that lacks either text is left out instead of being stored half-filled.
        if (port && host->GetText() && port->GetText())
            m_loginServers.push_back({host->GetText(), Number(port->GetText())});
    }
}
