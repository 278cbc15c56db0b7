/*
 * One window serves four purposes, and Show(mode) picks the canvas that is visible and keeps the
 * choice in m_mode. _initUI wires the buttons of all four canvases, _setText writes the fixed
 * texts, and _initData hides the kinds of accounts that the platform or edition does not offer.
 * The bind and configuration canvases also have changing state, which is read afresh from
 * AuthManager, AudioManager and g_bLowConfig. DoAccountBind receives a mail and a token, and
 * m_mode decides whether they switch the account or bind it.
 */
#include "Classes/UI/Main/NewSettingConfirmFrame.h"

#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/System/Links.h"
#include "Classes/UI/System/UpdateWays.h"
#include "Classes/UI/System/VKAlertFrame.h"
#include "localdata/UserSettings.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

static PlatformImpl* platform() { return PlatformImpl::getInstance(); }

// The device asks the player which of its accounts to use.
static void ChooseGoogleAccount(bool bind) {
    constexpr u32 NoGoogleServices = 578;
    // Without Google services the player gets a message, and the account chooser is not opened.
    if (!platform()->getGoogleServiceState()) return MsgInfoFrame::m_pThis->ShowMsgWithTextID(NoGoogleServices);
    platform()->GMailAccount(bind);
}

void NewSettingConfirmFrame::_initUI() {
    // These lambdas capture nothing, so they convert to plain function pointers. A handler that
    // needs the frame itself cannot go into this table and is registered separately further down.
    const std::pair<const char*, void (*)()> buttons[] = {
        {"ProtocolCavnvas.TermsServiceCavnvas", [] { Browse(g_strTermsofServiceUrl); }},
        {"ProtocolCavnvas.PrivacyPalicyCavnvas", [] { Browse(g_strPrivacyPolicyUrl); }},
        {"SwitchCanvas.GuestLoginCanvas.GuestLoginImg", [] { AlertFrame::m_pThis->Show(Alert_ChangeToGuest, {}); }},
        {"SwitchCanvas.GmailLoginImg", [] { ChooseGoogleAccount(false); }},
        {"SwitchCanvas.KVOLoginImgCanvas.KVOLoginImg", [] { platform()->loginByKvoPassport(int(GetUserId())); }},
        {"SwitchCanvas.VKLoginCanvas.VKLoginImg", [] { VKAlertFrame::m_pThis->Show(true); }},
        {"BindCanvas.GmailCanvas.BtnImg", [] { ChooseGoogleAccount(true); }},
        {"BindCanvas.KVOCanvas.BtnImg",
         [] { platform()->bindKvoPassport(int(GetUserId()), AuthManager::m_pThis->m_accessKey); }},
        {"BindCanvas.GameCenterCanvas.BtnImg", [] { platform()->goBindGameCenter(); }},
    };
    for (const auto& [path, act] : buttons) Click(path, act);
    // In some layouts, the button is a picture of the account's name.
    if (auto* button = dynamic_cast<D_Image*>(GetControl("BindCanvas.KVOCanvas.BtnImg")))
        button->SetImage(g_Lang == Lang_TraditionalChinese ? "ui/res/setting/btn_KVO_xb_2.png"
                                                           : "ui/res/setting/btn_KVO_xb_1.png");
    Image("SwitchCanvas.GuestLoginCanvas.BtnIcon", "ui/res/setting/icon_guest.png");
    if (GetControl("CloseCanvas"))
        Click("CloseCanvas", [this] { Close(true); });  // where the frame has no close button
    // The switch is flipped first and then read back, so the label and the grey picture show what
    // AudioManager reports, not what the tap asked for. The sound button works the same way.
    Click("ConfigCanvas.MusicCanvas.MusicBtn", [this] {
        AudioManager::m_pThis->SetPlayBackgroundAudio(!AudioManager::m_pThis->IsMusicOn(), true);
        _refreshConfigState();
    });
    Click("ConfigCanvas.SoundCanvas.SoundBtn", [this] {
        AudioManager::m_pThis->SetPlayEffectAudion(!AudioManager::m_pThis->IsEffectOn(), true);
        _refreshConfigState();
    });
    Click("ConfigCanvas.QualityCanvas.QualityBtn", &NewSettingConfirmFrame::_toggleQuality);
}

void NewSettingConfirmFrame::_setText() {
    const std::pair<const char*, int> texts[] = {{"ProtocolCavnvas.TermsServiceCavnvas.BtnLabel", 34080},
                                                 {"ProtocolCavnvas.PrivacyPalicyCavnvas.BtnLabel", 34082},
                                                 {"ConfigCanvas.QualityCanvas.QualityTxt", 1711},
                                                 {"BindCanvas.GameCenterCanvas.LabelChannelName", 38948},
                                                 {"SwitchCanvas.GuestLoginCanvas.BtnLabel", 34110},
                                                 {"SwitchCanvas.KVOLoginImgCanvas.BtnLabel", 38945},
                                                 {"SwitchCanvas.VKLoginCanvas.BtnLabel", 38953}};
    for (const auto& [path, id] : texts) TextId(path, id);
    for (const char* account : {"GmailCanvas", "KVOCanvas", "GameCenterCanvas"}) {
        // Each account has two labels in its canvas: BtnLabel for an account that can still be
        // bound, BtnLabel2 for one that is bound. Both get their text here, and RefreshBindState
        // later shows one of them.
        TextId(FormatText("BindCanvas.%s.BtnLabel", {account}), 36521);
        TextId(FormatText("BindCanvas.%s.BtnLabel2", {account}), 34100);
        if (D_Control* ground = GetControl(FormatText("BindCanvas.%s.BtnBG", {account}))) ground->setOpacity(77);
    }
    Get<D_Label>("ProtocolCavnvas.PrivacyPalicyCavnvas.BtnLabel")
        ->SetColor(Service::isEdition("guardianEditions") ? engine::Color{222, 104, 0} : engine::Color{255, 255, 255});
}

// The kinds of accounts depend on the edition.
void NewSettingConfirmFrame::_initData() {
    constexpr float BetweenBinds = 50, BetweenLogins = 22;
    // Amazon wins over the edition, so hasVk is false there even in an edition that has the VK
    // login. This gives three cases: Amazon shows KVO without Gmail, a VK edition shows VK in
    // place of Gmail and KVO, and the others show Gmail and KVO. The guest login is not touched by
    // any of them.
    const bool isAmazon = platform()->IsAmazon(), hasVk = !isAmazon && Service::isEdition("editionsWithVkLogin");
    Visible({{"ConfigCanvas.QualityCanvas", !isAmazon},
             {"ConfigCanvas.QualityCanvas.QualityBtn", !isAmazon},
             {"BindCanvas.GmailCanvas", !isAmazon && !hasVk},
             {"SwitchCanvas.GmailLoginImg", !isAmazon && !hasVk},
             {"BindCanvas.KVOCanvas", !hasVk},
             {"SwitchCanvas.KVOLoginImgCanvas", !hasVk},
             {"SwitchCanvas.VKLoginCanvas", hasVk},
             {"BindCanvas.GameCenterCanvas", false},
             {"SwitchCanvas.GameCenterLoginImg", false}});
    Tool_forceDoLayoutCenter(Get<D_Canvas>("BindCanvas"), BetweenBinds, {.column = true});
    Tool_forceDoLayoutCenter(Get<D_Canvas>("SwitchCanvas"), BetweenLogins, {.column = true});
}

void NewSettingConfirmFrame::Show(E_AccountMode mode) {
    // A bool does not convert to an enum, so this call reaches the inherited Show, which the using
    // declaration in the class keeps visible, and does not call itself.
    Show(true);
    // The canvases can be switched only when the frame has its root control.
    if (GetRoot()) _refreshFrameType(mode);
}

void NewSettingConfirmFrame::_refreshFrameType(E_AccountMode mode) {
    // Indexed by the mode, so the order must match E_AccountMode: Account_Bind is 1 and takes
    // 34096. A new mode needs its title at the same position.
    constexpr int Titles[] = {1709, 34096, 34098, 1710};
    m_mode = mode;
    // The four conditions exclude each other, so one canvas is visible at a time and the one of
    // the former mode disappears.
    Visible({{"ProtocolCavnvas", mode == Account_Legal},
             {"BindCanvas", mode == Account_Bind},
             {"SwitchCanvas", mode == Account_Change},
             {"ConfigCanvas", mode == Account_Configuration}});
    SetTitle(GetTextInfo(Titles[mode]));
    if (mode == Account_Bind) RefreshBindState();
    if (mode == Account_Configuration) _refreshConfigState();
}

// ---- accounts

void NewSettingConfirmFrame::RefreshBindState() {
    // Outside callers may come at any time. Nothing is lost while the window is hidden, because
    // _refreshFrameType calls this again when the bind canvas is opened.
    if (!IsShow()) return;
    AuthManager* accounts = AuthManager::m_pThis;
    // Only a state above zero counts as bound; zero and negative values count as not bound.
    const auto isBound = [=](E_ThirdAccountBindType kind) {
        return accounts->getThirdAccountBindStateByType(kind) > 0;
    };
    // m_bound settles the matter for Gmail and Game Center, but the passport looks at its own
    // state alone. With m_bound set and no passport bound, Gmail shows as bound while KVO can
    // still be tapped.
    const std::pair<const char*, bool> buttons[] = {
        {"BindCanvas.GmailCanvas", accounts->m_bound || isBound(Bind_Google)},
        {"BindCanvas.KVOCanvas", isBound(Bind_Passport)},
        {"BindCanvas.GameCenterCanvas", accounts->m_bound || isBound(Bind_GameCenter)}};
    for (const auto& [path, bound] : buttons) {
        auto& button = *Get<D_Canvas>(path);
        button.Visible({{"BtnLabel", !bound}, {"BtnLabel2", bound}});
        // A bound account stops taking touches, so its button cannot start a second binding.
        button.Get("BtnImg")->SetTouchEnable(!bound);
    }
}

void NewSettingConfirmFrame::DoAccountBind(const std::string& mail, const std::string& token) {
    // An answer that arrives after the window was closed, or without a mail or token, is dropped.
    // In the legal and configuration modes neither branch below applies.
    if (!IsShow() || mail.empty() || token.empty()) return;
    if (m_mode == Account_Change) AuthManager::m_pThis->ChangeAccountByGMail(mail, token);
    if (m_mode == Account_Bind) AuthManager::m_pThis->BindGMailAccount(mail, token);
}

// ---- settings

void NewSettingConfirmFrame::_refreshConfigState() {
    constexpr int On = 34076, Off = 34088, High = 31659, Low = 31638;
    // the button names the setting that a tap changes to
    TextId("ConfigCanvas.QualityCanvas.QualityBtn.BtnLabel", g_bLowConfig ? High : Low);
    // Unlike the quality button, these labels name the present state: with music on, the text is
    // On and the picture keeps its colours; with music off, the text is Off and the picture is
    // grey.
    const std::pair<const char*, bool> switches[] = {
        {"ConfigCanvas.MusicCanvas.MusicBtn", AudioManager::m_pThis->IsMusicOn()},
        {"ConfigCanvas.SoundCanvas.SoundBtn", AudioManager::m_pThis->IsEffectOn()}};
    for (const auto& [path, on] : switches) {
        auto& button = *Get<D_Canvas>(path);
        button.TextId("BtnLabel", on ? On : Off);
        button.Grey("BtnImg", !on);
    }
}

// The whole game is loaded again, because the other quality has other pictures.
void NewSettingConfirmFrame::_toggleQuality() {
    // The flag changes before the save and the reload, so both already run with the new quality.
    g_bLowConfig = !g_bLowConfig;
    if (auto* chat = ChatFrame::m_pThis.Shown()) chat->Close(false);
    SaveLocalFile();
    GameLogic::m_pThis->ReloadGame();
    LogInAgain();
}
