/*
 * Runs one dialog window for many numbered alerts, whose texts, look and handlers come from the
 * AlertTypes table. Show stores arguments and callback, then _present opens the window, or takes
 * over the open one, resets its look and fills it in. OK and the X close the window first and then
 * run the type's own step, while _doClose tells the closing callback and may bring the caller
 * back. Handlers may open the next alert in this same object, so state is copied or emptied before
 * they run.
 */
#include "Classes/UI/Common/AlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/Player_Ads.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/PlaceMessage.h"
#include "Classes/UI/Event/Optional/OptionalDiscounFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "engine/Director.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

constexpr const char *OK = "CanvasMain.SubMitCanvas", *Check = "CanvasMain.CheckCanvas",
                     *Tick = "CanvasMain.CheckCanvas.CheckBtn.ImgChk", *Ads = "CanvasMain.AdsCanvas",
                     *Time = "CanvasMain.TimeLabel";
constexpr auto OtherOffers = {"CanvasMain.FreeGemCanvas", "CanvasMain.TJOfferCanvas", "CanvasMain.TapcashCanvas"};
constexpr int EnergyAdsScene = 10, GemAdsScene = 9;

// ---- showing

bool AlertFrame::_isVisible(const char* path) {
    const D_Control* control = Get(path);
    return control && control->isVisible();
}

void AlertFrame::_initUI() {
    Click("CloseCanvas", &AlertFrame::_closeClickEvt, Audio_None);
    Click(OK, &AlertFrame::_clickEvt);
    Click("CanvasMain.CheckCanvas.CheckBtn", &AlertFrame::_CheckBtnFunc);
    Click(Ads, &AlertFrame::_AdsBtnFunc);
    // The layout's place is kept because _showAds moves the button aside and _resetLook has to put
    // it back.
    if (D_Control* button = Get(OK)) m_buttonX = button->getPositionX();
}

void AlertFrame::_setText() {
    TextId("CanvasMain.CheckCanvas.CheckTipLabel", 36518);
    CentreRow(Get<D_Canvas>(Check), 0);
}

// Alerts that lead home do so, too, when another alert replaces them.
static void leave(AlertFrame& former, E_AlertType next) {
    constexpr E_AlertType WaysHome[] = {Alert_BattleFinished, Alert_AllianceBroadcast, Alert_StoreReward};
    if (former.IsShow() && former.GetType() != next && std::ranges::count(WaysHome, former.GetType()))
        former.Close(true);
}

void AlertFrame::_show(E_AlertType type, bool mutex) {
    leave(*this, type);
    // A different alert must not inherit parameters, text or callback from the former one; only
    // the caller is carried over. If this type is already up, its arguments stay.
    if (!IsShown(type)) {
        m_arguments = {{}, "", m_arguments.caller};
        m_callback = {};
    }
    _present(type, mutex);
}

void AlertFrame::Show(E_AlertType type, const std::vector<int>& parameters, BaseFrame* caller, const std::string& text,
                      Callback confirmed) {
    leave(*this, type);
    // Stored before _present, because _fill reads the arguments to build the message and start the
    // countdown.
    m_arguments = {parameters, text, caller};
    m_callback = std::move(confirmed);
    _present(type, true);
}

void AlertFrame::ShowWithConfirmCheck(E_AlertType type, const std::vector<int>& parameters, BaseFrame* caller,
                                      const std::string& text, Callback confirmed) {
    // Cleared here as well, since _present returns before clearing it when this type is already
    // up.
    m_confirmed = {};
    Show(type, parameters, caller, text, std::move(confirmed));
    // Has to follow Show, as _resetLook hides the box. The labels are then placed again, because
    // their position depends on whether the box is visible.
    Visible({{Check, true}, {Tick, false}});
    _centerLabelContent();
}

void AlertFrame::_centerLabelContent() {
    for (const char* path : {"CanvasMain.TipLabel", "CanvasMain.NameTipLabel"})
        PlaceMessage(Get<D_Label>(path), _isVisible(Check));
    auto* name = Get<D_Label>("CanvasMain.NameTipLabel");
    name->setContentSize(Get("CanvasMain.TipLabel")->getContentSize());
    name->ReflashFont();
}

void AlertFrame::_present(E_AlertType type, bool mutex) {
    _stopTimer();
    if (IsShown(type)) return;
    m_confirmed = {};  // belongs to the alert that this one replaces
    FrameManager* screens = FrameManager::m_pThis;
    if (BaseFrame* shade = screens->GetShown("ShadeFrame")) shade->Close(false);
    NC::Notify(FoldEverything);
    // An alert that replaces another keeps the window open and just refills it, so `mutex` counts
    // only when the window was hidden.
    if (!IsShow()) {
        _setTrait(Frame_Mutex, mutex);
        FormBase::Show(true);
    }
    if (BaseFrame* consent = screens->GetShown("GuardianVerificationFrame")) consent->Close(true);
    // Set before filling: the refresh methods for videos, called from _fill, do nothing unless
    // IsShown finds their type.
    m_type = type;
    _resetLook();
    _fill(AlertTypes::Get(type));
}

void AlertFrame::_resetLook() {
    _setTrait(Frame_ShadeCloses, true);
    Visible({{Check, false}, {Ads, false}, {"CloseCanvas", true}, {OK, true}});
    for (const char* offer : OtherOffers) Visible(offer, false);
    SetGrayBtn(false);
    SetName("");
    SetLimit("");
    Text(Time, "");
    if (D_Control* button = Get(OK)) button->setPositionX(m_buttonX);
    _centerLabelContent();
}

void AlertFrame::_fill(const T_AlertType& type) {
    SetBtnLabel(GetTextInfo(type.button));
    // A negative number accepts any count of parameters. On a mismatch nothing but the button's
    // caption is filled in.
    if (type.parameters >= 0 && type.parameters != m_arguments.count()) return;
    SetTitle(GetTextInfo(type.title));
    if (type.message) {
        // A message function may return nothing, and then the tip is left alone.
        if (const auto message = type.message(m_arguments)) SetTip(*message);
    } else {
        SetTip(type.text ? GetTextInfo(type.text) : "");
    }

    // Relies on the order of the enum: looks up to Alert_XOnly have the X, later ones do not.
    Visible({{"CloseCanvas", type.look <= Alert_XOnly}, {OK, type.look != Alert_NoButtons}});
    _setTrait(Frame_ShadeCloses, type.look != Alert_XOnly && type.look != Alert_Locked);
    const auto [item, text] = type.spend;
    // For alerts that spend an item the caption shows the stock, so with 3 held it ends in "(3)".
    // With none held the type's usual caption stays.
    const int held = item ? CItemMgr::m_pThis->CanUseItem(item) : 0;
    if (held > 0) Text(std::string(OK) + ".Label", "%s(%d)", GetTextInfo(text), held);
    if (type.countsDown && m_arguments.count() == 1) _startTimer(float(m_arguments[0]));
    // Runs after the general look is set, so it can override it, and before the refreshes, so an
    // offer made there by OfferEnergyAds is still picked up.
    type.shown(m_arguments);
    RefreshAdsCreditState();
    RefreshAdsActionEnergyState();
}

// Skips the type's table entry for texts and look, and does nothing while an alert is open. The
// type set beforehand still decides what the buttons do.
void AlertFrame::SetTipsInfo(int title, int message, int button, bool closable) {
    if (IsShow()) return;
    FormBase::Show(true);
    _resetLook();
    Visible("CloseCanvas", closable);
    SetTitle(GetTextInfo(title));
    SetTip(GetTextInfo(message));
    SetBtnLabel(GetTextInfo(button));
}

void AlertFrame::SetGrayBtn(bool gray) {
    Grey(std::string(OK) + ".ImgBkg", gray);
    if (D_Control* button = Get(OK)) button->SetTouchEnable(!gray);
}

bool AlertFrame::CheckCloseByType() const {
    constexpr E_AlertType Staying[] = {Alert_Binding, Alert_ChangingAccount, Alert_Authorise};
    return AlertTypes::Get(m_type).look == Alert_Locked || std::ranges::count(Staying, m_type) > 0;
}

// ---- closing

void AlertFrame::_clickEvt() {
    T_AlertArguments arguments = m_arguments;
    // Without this, _doClose would bring the caller back before the type's step has decided
    // whether it should return. The local copy keeps it for later.
    m_arguments.caller = nullptr;
    // Both callbacks are taken out now because closing empties the members.
    const Callback callback = std::exchange(m_callback, {});
    const auto confirmed = std::exchange(m_confirmed, {});
    if (!IsShow()) return;
    const E_AlertType shown = m_type;
    // Read before closing, since the type's step may open another alert, which resets the box.
    const bool asksAgain = _isVisible(Check), ticked = _isVisible(Tick);
    Close(true);

    const T_AlertType& type = AlertTypes::Get(shown);
    const E_AlertEnd end = type.ok(arguments, type.end);
    // End_Stop skips all that follows: the caller, both callbacks and the stored tick.
    if (end == End_Stop) return;
    if (arguments.caller && end == End_ShowCaller) arguments.caller->ShowFrame();
    if (arguments.caller && end != End_NoCaller && callback) callback();
    // An unticked box is stored too, but an alert without the box leaves the stored choice alone.
    if (asksAgain) m_ignored.Set(shown, ticked);
    if (confirmed) confirmed(true);
}

void AlertFrame::_closeClickEvt(D_Control* control) {
    _stopTimer();
    const T_AlertArguments arguments = m_arguments;
    // Remembered because the type may have changed by the time the window has closed.
    const E_AlertType shown = m_type;
    FormBase::_closeClickEvt(control);
    AlertTypes::Get(shown).x(arguments);
}

void AlertFrame::Close(bool) {
    if (!IsShow()) return;
    // When all screens are being closed, the caller must not be shown again by _doClose.
    if (FrameManager::m_pThis->IsClosingAll()) m_arguments.caller = nullptr;
    m_callback = {};
    FormBase::Close(false);
}

// The callbacks may open the next alert, so nothing of this alert is used after them.
void AlertFrame::_doClose() {
    _stopTimer();
    m_offersEnergyAds = false;
    m_confirmed = {};
    // Emptied before the call, so it runs once and can set a new callback for the next alert.
    const auto closed = std::exchange(m_closed, {});
    const T_AlertArguments arguments = m_arguments;
    const T_AlertType& type = AlertTypes::Get(m_type);
    m_arguments.caller = nullptr;
    FormBase::_doClose();
    if (auto* discounts = OptionalDiscounFrame::m_pThis.Shown()) discounts->ReflashDiscounInfo();
    // The type's closing step runs even without a caller, and End_NoCaller from it keeps the
    // caller hidden.
    const bool comesBack = type.closed(arguments) != End_NoCaller;
    if (closed) closed(true);
    BaseFrame* caller = arguments.caller;
    // These two screens are not reopened from here, whatever the closing step returned.
    const bool staysAway =
        caller == Screens::Existing("Best3TeamFrame") || caller == Screens::Existing("HeroTeamFrame");
    if (caller && comesBack && !staysAway) caller->ShowFrame();
}

void AlertFrame::resetAllCallBack() {
    m_confirmed = {};
    m_closed = {};
}

void AlertFrame::_CheckBtnFunc() { Visible(Tick, !_isVisible(Tick)); }

// ---- countdown

void AlertFrame::_startTimer(float seconds) {
    _stopTimer();
    m_countdown = seconds;
    engine::Director::instance()->scheduler().schedule(this, {this, &AlertFrame::_updateTimer}, 1);
    // Shows the full time at once instead of after the first second.
    _updateTimer(0);
}

void AlertFrame::_stopTimer() {
    m_countdown = 0;
    // The layout may not exist yet, so the label is touched only when there is a root.
    if (m_root) Text(Time, "");
    engine::Director::instance()->scheduler().unschedule(this, {this, &AlertFrame::_updateTimer});
}

void AlertFrame::_updateTimer(float seconds) {
    m_countdown -= seconds;
    // Rounded up, so 2.4 seconds left show as 3 and the countdown ends only at zero or below.
    const int left = int(std::ceil(m_countdown));
    if (left >= 1) return Text(Time, FormateDateTime(left, false));
    _stopTimer();
    if (m_type == Alert_AllianceSalary) Close(true);
}

// ---- videos

void AlertFrame::_showAds(bool offered, int views, int caption) {
    Visible(Ads, offered);
    Enable(Ads, offered);
    Text("CanvasMain.AdsCanvas.AdsNumLab", "%d", views);
    TextId("CanvasMain.AdsCanvas.Canvas.Label", caption);
    CentreRow(Get<D_Canvas>("CanvasMain.AdsCanvas.Canvas"), 0);
    D_Control *button = Get(OK), *beside = Get("CanvasMain.BtnPos");
    // OK makes room for the video button when one is offered and otherwise returns to its place in
    // the layout.
    if (button && beside) button->setPositionX(offered ? beside->getPositionX() : m_buttonX);
}

void AlertFrame::RefreshAdsCreditState() {
    if (!IsShown(Alert_NoCredit)) return;
    _showAds(my<Player_Ads>()->IsAdsGemTipsNumFlag(), my<Player_Ads>()->GetAdsNum(Ads_Credit), 36586);
    Visible({{"CanvasMain.AdsCanvas.AdsRewardCanvas", true}, {"CanvasMain.AdsCanvas.AdsNumLab", true}});
    Text("CanvasMain.AdsCanvas.AdsRewardCanvas.AdsRewardNum", "%d-%d", 30, 100);
}

void AlertFrame::RefreshAdsActionEnergyState() {
    if (!IsShown(Alert_UseItem) || !m_offersEnergyAds) return;
    const int views = my<Player_Ads>()->GetAdsNum(Ads_Energy);
    _showAds(g_bAdmobFlag && IsAdsGameIDFlag() && views, views, 138);
    Visible("CanvasMain.AdsCanvas.AdsRewardCanvas", false);
}

void AlertFrame::_AdsBtnFunc() {
    // Blocks a second click while the video loads. The refresh afterwards enables the button again
    // if a video is still offered, and does nothing if the alert has gone.
    Enable(Ads, false);
    VideoLoadingFrame* videos = VideoLoadingFrame::m_pThis;
    if (m_type == Alert_UseItem) videos->showAdsLoadFrame(EnergyAdsScene, [this] { RefreshAdsActionEnergyState(); });
    if (m_type == Alert_NoCredit) videos->showAdsLoadFrame(GemAdsScene, [this] { RefreshAdsCreditState(); });
}
