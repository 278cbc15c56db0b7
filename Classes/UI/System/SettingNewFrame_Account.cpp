/*
 * Fills the account page and answers its buttons. _initAccount binds them once and _setAccountText
 * writes the texts that stay the same, while _refreshAccount decides by language, edition and
 * configured addresses which controls appear, and then spaces them. RefreshAccount brings the
 * state of the agreements from the platform; m_agreements keeps it for the protocol button's
 * visibility and for what a tap on it opens. _refreshButtonBind can also run alone, after the
 * account dialog has closed.
 */
#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Main/NewSettingConfirmFrame.h"
#include "Classes/UI/System/CMPProtocolFrame.h"
#include "Classes/UI/System/Links.h"
#include "Classes/UI/System/SettingNewFrame.h"
#include "Classes/UI/System/VKAlertFrame.h"
#include "localdata/VersionManager.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

enum E_Agreements { Agreements_Form = 1, Agreements_None = 2 };

static PlatformImpl* platform() { return PlatformImpl::getInstance(); }
static void jump(const std::string& page) { platform()->BrowserToJump(page, true); }
static bool isNamedByUserId() { return Service::isEdition("editionsNamingUserId"); }

static void openForum() {
    if (g_Lang == Lang_Chinese && Service::isEdition("boardEditions")) {
        PlatformImpl::ShowBBS();
        return;
    }
    // Languages other than Chinese open the forum's address in every edition. Chinese reaches it
    // only in the listed editions; in one that is in neither list, the tap does nothing.
    if (g_Lang != Lang_Chinese || Service::isEdition("editionsWithForumAddress")) jump(g_strForumUrl);
}

static void reportBug() {
    if (Service::isEdition("editionsWithBugPage"))
        Browse(g_strSubmitBugUrl, true);
    else
        PlatformImpl::showQSRTicket();
}

static void openSupport() {
    if (g_Lang == Lang_TraditionalChinese || g_Lang == Lang_English || g_Lang == Lang_Persian)
        jump(g_strLiveChatSupportUrl);
    else
        Browse(g_strSubmitBugUrl, true);
}

void SettingNewFrame::_initAccount() {
    // The table holds plain function pointers, so its lambdas can't capture anything. The protocol
    // button needs this and is bound separately below.
    const std::pair<const char*, void (*)()> buttons[] = {
        {"#ButtonBind", [] { NewSettingConfirmFrame::m_pThis->Show(Account_Bind); }},
        {"#ButtonSwitch", [] { NewSettingConfirmFrame::m_pThis->Show(Account_Change); }},
        {"#AccountsDeleteCanvas", [] { PlatformImpl::onAccountDeletion(); }},
        {"#CanvasButtons.ButtonSocial", openForum},
        {"#CanvasButtons.ButtonBug", reportBug},
        {"#CanvasButtons.ButtonSupport", openSupport},
        {"#CanvasButtons.ButtonCode",
         [] {
             Browse(FormatText("%s?g_id=%d", {g_strGiftCodeUrl, g_GameID}), true);
         }},
        {"#CanvasAccount.CanvasShares.ImageVK", [] { VKAlertFrame::m_pThis->Show(true); }},
        {"#CanvasAccount.CanvasShares.ImageDiscord", [] { jump(g_bDiscordUrl); }},
        {"#CanvasAccount.CanvasShares.ImageFacebook", [] { jump(g_strFackBookUrl); }},
        {"#CanvasAccount.CanvasShares.ImageTG", [] { jump(g_bTGUrl); }},
        {"#CanvasAccount.CanvasShares.ImageWhatsApp", [] { jump(g_bWhatsAppUrl); }},
    };
    for (const auto& [path, act] : buttons) Click(path, act);
    Click("#CanvasButtons.ButtonProtocol", [this] {
        // Read at the tap, so a value that RefreshAccount brings later counts without binding
        // again. Any value but Agreements_Form leads to the legal dialog; with Agreements_None the
        // button is hidden.
        if (m_agreements == Agreements_Form) return CMPProtocolFrame::m_pThis->showOnSettingView();
        NewSettingConfirmFrame::m_pThis->Show(Account_Legal);
    });
    HideLeftovers({"#ButtonUnregister"});
}

static std::string supportText() {
    constexpr int Support = 12;
    // The first source that has something wins: the configured address, then the edition's mail,
    // then the general text. Editions that name the player by user id stop after the first and
    // leave the label empty.
    if (!g_strGMMailInfo.empty()) return g_strGMMailInfo;
    if (isNamedByUserId()) return "";
    const std::string mail = Service::getEditionText("supportMails");
    return mail.empty() ? GetTextInfo(Support) : mail;
}

void SettingNewFrame::_setAccountText() {
    constexpr int Version = 10, Community = 38082, Forum = 1742;
    TextId("#ButtonSwitch.Label", 34098);
    Text("#CanvasAccount.CanvasLabels.LabelVersion", "%s %s", GetTextInfo(Version),
         VersionManager::m_pThis->GetVersion());
    Text("#CanvasAccount.CanvasLabels.LabelSupport", supportText());
    Visible("#CanvasAccount.CanvasLabels.LabelCopyright", !isNamedByUserId());
    TextId("#CanvasButtons.ButtonSocial.Label", Service::isEdition("guardianEditions") ? Forum : Community);
    // Chinese shows neither button. Elsewhere, an edition that names the player by user id shows
    // only the one for switching.
    Visible({{"#ButtonBind", g_Lang != Lang_Chinese && !isNamedByUserId()}, {"#ButtonSwitch", g_Lang != Lang_Chinese}});
}

void SettingNewFrame::RefreshAccount(int agreements, const std::string& caption) {
    constexpr int SmallPrint = 1709;
    m_agreements = agreements;
    // Without a root there are no controls to write to yet. The value stored above is used when
    // the account page is next refreshed.
    if (!GetRoot()) return;
    Text("#CanvasButtons.ButtonProtocol.Label", caption.empty() ? GetTextInfo(SmallPrint) : caption);
    _refreshAccount();
}

void SettingNewFrame::_refreshAccount() {
    constexpr int Player = 34073;
    constexpr float Gap = 5, BetweenButtons = 29;
    if (!_isShown("#CanvasAccount")) return;
    Get<D_AvatarCanvas>("#CanvasAccount.CanvasInfo.AvatarCanvas")->SetAvatar(nullptr);
    auto* name = Get<D_Label>("#CanvasAccount.CanvasInfo.LabelKVOID");
    name->SetText(FormatText("%s %lld", {isNamedByUserId() ? "UserID:" : GetTextInfo(Player), GetUserId()}));
    // Has to follow SetText, because the end of the name moves with the length of the id.
    PlaceAfter(name, Get("#AccountsDeleteCanvas"), Gap);
    Visible("#AccountsDeleteCanvas", !Service::isEdition("editionsWithoutDeletion"));
    _refreshButtonBind();
    // An edition with a support mail doesn't get the support button; without one, only English
    // does.
    const bool hasMailSupport = !Service::getEditionText("supportMails").empty();
    Visible({{"#CanvasButtons.ButtonSocial", IsShowForum()},
             {"#CanvasButtons.ButtonSupport", !hasMailSupport && g_Lang == Lang_English},
             {"#CanvasButtons.ButtonProtocol", m_agreements != Agreements_None},
             {"#CanvasButtons.ButtonCode", g_bGiftCodeShowFlag}});
    // Placed after the visibility is settled, since a button that appears or disappears changes
    // the row.
    PlaceRow(Get<D_Canvas>("#CanvasButtons"), BetweenButtons);
    _refreshLinks();
}

void SettingNewFrame::_refreshLinks() {
    constexpr float Gap = 10;
    auto& row = *Get<D_Canvas>("#CanvasAccount.CanvasShares");
    const bool isRussian = g_Lang == Lang_Russian, isTurkish = g_Lang == Lang_Turkish;
    // VK needs no address, because its tap opens a window of the game and not a page. With every
    // address configured, Russian shows Facebook, VK and TG, Turkish shows Facebook and WhatsApp,
    // and the other languages show Facebook and Discord.
    row.Visible({{"ImageFacebook", !g_strFackBookUrl.empty()},
                 {"ImageDiscord", !g_bDiscordUrl.empty() && !isRussian && !isTurkish},
                 {"ImageVK", isRussian},
                 {"ImageTG", isRussian && !g_bTGUrl.empty()},
                 {"ImageWhatsApp", isTurkish && !g_bWhatsAppUrl.empty()}});
    PlaceAtEnd(&row, Gap);
}

void SettingNewFrame::_refreshButtonBind() {
    constexpr int Passport = 38945, GameCentre = 38948, Guest = 34110, Bound = 34100, Bind = 34096;
    const AuthManager& account = *AuthManager::m_pThis;
    const auto stateOf = [&](E_ThirdAccountBindType kind) { return account.getThirdAccountBindStateByType(kind); };
    // The mail goes before the other names of the account, but only if it isn't empty. Failing
    // that, the label takes the passport if it is current, then the Game Center, and otherwise
    // says guest.
    const bool hasMail = (account.m_bound || stateOf(Bind_Google) == Bind_Current) && !account.m_mail.empty();
    Visible("#CanvasAccount.CanvasInfo.LabelState");
    Text("#CanvasAccount.CanvasInfo.LabelState",
         hasMail ? account.m_mail
                 : GetTextInfo(stateOf(Bind_Passport) == Bind_Current     ? Passport
                               : stateOf(Bind_GameCenter) == Bind_Current ? GameCentre
                                                                          : Guest));
    // The label above asks for Bind_Current, whereas here each state but Bind_None counts as
    // bound. A bound passport isn't enough to disable the button: g_bAmazonLanguage, m_bound or a
    // Google binding must come with it. With the passport alone, the button still offers to bind.
    const bool isKnown = g_bAmazonLanguage || account.m_bound || stateOf(Bind_Google) != Bind_None;
    const bool isBound = isKnown && stateOf(Bind_Passport) != Bind_None;
    TextId("#ButtonBind.Label", isBound ? Bound : Bind);
    Enable("#ButtonBind", !isBound);
}
