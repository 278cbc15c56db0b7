/*
 * Runs the settings window, which shows one page at a time. Controls are bound once in _initUI;
 * after that each tab click goes through _onClickTab, which shows the page and refreshes it, and
 * _initData triggers the account tab to fill the window for the first time. Sound, copying and
 * notices take effect on the tap, while quality and language first ask in an alert. What the pages
 * show is read from the global settings, AudioManager and PushConfig rather than kept here.
 */
#include "Classes/UI/System/SettingNewFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Language.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Main/NewSettingConfirmFrame.h"
#include "Classes/UI/System/UpdateWays.h"
#include "engine/Director.h"
#include "localdata/PushConfig.h"
#include "localdata/UserSettings.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Canvas.h"

constexpr int LogsInAgain = 1740;
static AudioManager* audio() { return AudioManager::m_pThis; }

// ---- the window

// The player may have changed the account in the dialog that has closed.
bool SettingNewFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase2::RiseToTop(above, popped);
    if (above == popped && popped == NewSettingConfirmFrame::m_pThis && _isShown("#CanvasAccount"))
        _refreshButtonBind();
    return rises;
}

void SettingNewFrame::_initUI() {
    _bindTabClick("#CanvasTabs", &SettingNewFrame::_onClickTab, true);
    _initAccount();
    _initBasic();
    m_languages.Bind(this, "#CanvasLanguage.ListBox", &SettingNewFrame::_fillLanguage);
    m_languages.OnClick(this, &SettingNewFrame::_chooseLanguage);
    m_pushes.Bind(this, "#CanvasPush.ListBox", &SettingNewFrame::_fillPush);
}

void SettingNewFrame::_setText() {
    constexpr std::pair<const char*, int> Tabs[] = {
        {"TabAccount", 945030}, {"TabBasic", 945031}, {"TabLanguage", 945032}, {"TabPush", 1732}};
    SetTitle(GetTextInfo(1710));
    // A title is written only if the text table has a non-empty entry for it; otherwise the
    // layout's own title stays.
    for (const auto& [tab, text] : Tabs)  // other layouts have their own titles
        if (*GetTextInfo(u32(text))) TextId(FormatText("#CanvasTabs.%s.CanvasTabTitle.Label", {tab}), text);
    _setAccountText();
}

static bool hasLanguages() {
    // With g_bAmazonLanguage set, the tab needs at least two languages, as a single one leaves
    // nothing to choose. Otherwise the platform alone decides.
    return g_bAmazonLanguage ? StaticDB::GetLangInfos().size() > 1 : PlatformImpl::IsMultidexLanguage();
}

void SettingNewFrame::_initData() {
    constexpr float Gap = 5;
    // An answer that came while the window was closed was only stored. Passing the stored value in
    // again draws the red tip now.
    SetQSRRedState(s_hasAnswer);
    Visible("#CanvasTabs.TabLanguage", hasLanguages());
    Visible("#CanvasTabs.TabPush", IsPushOfferFlag() && g_bPushFlag && !g_bAmazonLanguage);
    // Comes after the optional tabs are shown or hidden, so that the layout works with the final
    // set.
    Tool_forceDoLayout(Get<D_Canvas>("#CanvasTabs"), Gap, {.column = true});
    _triggerTabClick("#CanvasTabs.TabAccount");
    PushConfig::AskForPermission();
    PlatformImpl::restoreAssignedAgreements();
}

// Also false when the window is closed or the layout has no such page, so callers need no null
// check of their own.
bool SettingNewFrame::_isShown(const char* page) {
    const D_Control* control = GetControl(page);
    return IsShow() && control && control->isVisible();
}

void SettingNewFrame::_onClickTab(D_Control* tab) {
    // Tab and page belong together by equal tags in the layout; a page whose tag matches no tab
    // never appears. The refresh calls below need no choice by tab, because each returns if its
    // page is hidden.
    for (const auto& page : Get<D_Canvas>("CanvasMain.CanvasRight")->GetControls())
        page->setVisible(page->getTag() == tab->getTag());
    _refreshAccount();
    _refreshBasic();
    if (_isShown("#CanvasLanguage")) {
        std::vector<const T_LangInfo*> languages;
        for (const auto& [id, language] : StaticDB::GetLangInfos()) languages.push_back(&language);
        m_languages.BindItemDatas(languages);
    }
    if (_isShown("#CanvasPush")) m_pushes.BindItemDatas(PushConfig::GetOffered());
}

void SettingNewFrame::SetQSRRedState(bool red) {
    // Stored before the notification, so that a listener which asks GetSettingAllRedState gets the
    // new value. Listeners are told even when the window is closed; only the tip needs its
    // controls.
    s_hasAnswer = red;
    NC::Notify(HeroManualChanged);
    if (IsShow()) _refreshRedTip("#CanvasButtons.ButtonBug", red);
}

// ---- sound and pictures

static bool mayBeCopied() { return !g_ClosedCities.contains(GetUserId()); }

constexpr const char* Qualities = "#CanvasBasic.CanvasQuality.CanvasButtons.";

void SettingNewFrame::_initBasic() {
    _bindCheckBoxClick(
        "#CanvasBasic.CanvasMusic.CheckBoxMusic",
        [](D_Control*, bool on) { audio()->SetPlayBackgroundAudio(on, true); }, audio()->IsMusicOn());
    _bindCheckBoxClick(
        "#CanvasBasic.CanvasMusic.CheckBoxSound", [](D_Control*, bool on) { audio()->SetPlayEffectAudion(on, true); },
        audio()->IsEffectOn());
    _bindCheckBoxClick(
        "#CanvasBasic.CanvasCopy.CheckBox",
        [](D_Control*, bool on) {
            // The set holds the players who forbid copying. Ticking the box therefore erases the
            // id, and a player who was never listed allows it.
            constexpr int Allowed = 61015, Forbidden = 61014;
            if (on)
                g_ClosedCities.erase(GetUserId());
            else
                g_ClosedCities.insert(GetUserId());
            ShowMsg(on ? Allowed : Forbidden);
            RequestUpDateOptswitch(on);
            SaveLocalFile();
        },
        mayBeCopied());
    // The tag of each button is handed on as the quality: 1 is low, 3 is high, and another value
    // counts as medium.
    for (const char* quality : {"ButtonLow", "ButtonMid", "ButtonHigh"})
        Click(std::string(Qualities) + quality, [this](D_Control* button) { _chooseQuality(button->getTag()); });
}

void SettingNewFrame::_refreshBasic() {
    constexpr int Smooth = 60, Low = 31638, Medium = 1731, High = 31659;
    if (!_isShown("#CanvasBasic")) return;
    _setCheckBoxSelected("#CanvasBasic.CanvasMusic.CheckBoxMusic", audio()->IsMusicOn());
    _setCheckBoxSelected("#CanvasBasic.CanvasMusic.CheckBoxSound", audio()->IsEffectOn());
    _setCheckBoxSelected("#CanvasBasic.CanvasCopy.CheckBox", mayBeCopied());
    // No button stands for low quality at 60 frames, as _chooseQuality pairs low with 30. The
    // marker then keeps its place and text.
    if (g_bLowConfig && g_iConfigFps == Smooth) return;
    D_Control* marker = Get("#ButtonSelect");
    // The marker slides within its canvas. If that is 600 wide and the marker 200, room is 400,
    // and low, medium and high lie at 0, 200 and 400. Under IsArial the order is mirrored, so low
    // lies at 400 and high at 0.
    const float room = float(marker->GetCanvas()->_width() - marker->_width());
    const float way = g_bLowConfig ? 0 : g_iConfigFps == Smooth ? room : room / 2;
    marker->setPositionX(IsArial() ? room - way : way);
    TextId("#ButtonSelect.Label", g_bLowConfig ? Low : g_iConfigFps == Smooth ? High : Medium);
}

// The whole game is loaded again, because the other quality has other pictures.
void SettingNewFrame::_chooseQuality(int quality) {
    enum { Low = 1, High = 3 };
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, LogsInAgain, [quality] {
        // Until this callback runs, the old quality stays. The settings are changed and saved
        // before ReloadGame, so that the reload already works with them. Low and medium both run
        // at 30 frames and differ only in g_bLowConfig.
        g_bLowConfig = quality == Low;
        g_iConfigFps = quality == High ? 60 : 30;
        engine::Director::instance()->setAnimationInterval(1.0 / g_iConfigFps);
        SaveLocalFile();
        GameLogic::m_pThis->ReloadGame();
        LogInAgain();
    });
}

// ---- the language

void SettingNewFrame::_fillLanguage(D_Canvas& cell, const T_LangInfo* language) {
    cell.Text("Label", language->Name);
    _setCheckBoxSelected(cell.GetControl("CheckBox"), language->Id == g_Lang);
}

void SettingNewFrame::_chooseLanguage(const T_LangInfo* language) {
    // The id is copied, so the callback doesn't depend on the table entry behind the pointer when
    // the player answers later.
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, LogsInAgain, [this, id = language->Id] {
        Close(true);
        GameLogic::m_pThis->LangChange(id);
    });
}

// ---- notices of the device

void SettingNewFrame::_fillPush(D_Canvas& cell, const PushConfigInfo& kind) {
    cell.TextId("Label", int(kind.nType));
    _bindCheckBoxClick(
        cell.GetControl("CheckBox"),
        [type = E_PushConfigType(kind.nType)](D_Control*, bool on) {
            PushConfig::UpdatePushConfigOpen(type, on);
            // The choice is stored whatever the device permits. The permission is asked for only
            // on switching on, and only if it is missing.
            if (on && !PlatformImpl::hasPostNotificationsPermission())
                PlatformImpl::requestPostNotificationsPermission();
        },
        kind.bOpen);
}
