/*
 * Runs a screen's life: building its layout, showing, covering, uncovering and closing it. Show
 * builds the controls once through _init, puts the screen on FrameManager's stack, brings its
 * texts up to date and fills it if it wasn't shown before. FallToBottom and RiseToTop handle
 * screens opened or closed above it, and their results tell whether the screen below is affected
 * too. m_shown records whether the screen counts as open, while m_root stays null without a
 * layout, which is why so many methods test it. Sub-frames are attached to a canvas instead of the
 * stack.
 */
#include "Classes/UI/Common/BaseFrame.h"

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/ExitFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/PropertyTip.h"
#include "Classes/UI/Common/Shade.h"
#include "Classes/UI/Common/UnusedScreens.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/System/VN18Frame.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_LayoutSwitch.h"

using namespace engine;

constexpr int ShadeTag = 987654;

BaseFrame::BaseFrame(std::string layout, int traits)
    : m_layer(D_UI::m_pThis->GetUILayer()),
      m_layout(std::move(layout)),
      m_traits(traits),
      m_language(g_Lang),
      m_font(g_IsFontTTF) {
    NoteScreen(this);
}

BaseFrame::~BaseFrame() {
    ForgetScreen(this);
    NC::RemoveListener({}, this);
    // Appended screens belong to this one, so their references are given up here.
    for (BaseFrame* sub : m_subFrames) sub->release();
    D_UI::m_pThis->DestoryFrame(m_root);
}

// ---- building

void BaseFrame::_init() {
    if (m_built) return;
    _beginUI();
    if (m_root) _initUI();
    if (m_traits & Frame_Centred) Center();
    _writeAnew();
    // Set last, because _beginText uses it to tell the first writing from later ones. It is set
    // even if the layout failed to load, so _init doesn't try again.
    m_built = true;
}

void BaseFrame::_writeAnew() {
    _beginText();
    if (m_root) _setText();
}

void BaseFrame::_fillAnew() {
    _beginData();
    if (m_root) _initData();
}

void BaseFrame::_beginUI() { _load(m_layer); }

void BaseFrame::_load(Layer* layer, int width, int height) {
    // A derived _beginUI may load the layout first with a layer or size of its own; a second call
    // then changes nothing.
    if (m_root || m_layout.empty()) return;
    m_root = FrameManager::m_pThis->CreateFrame(m_layout, width, height);
    if (!m_root) return;
    m_root->SetLayer(layer);
    m_root->SetEvtPriority(-1);
    if (GetControl("#ButtonInfo")) Click("#ButtonInfo", &BaseFrame::_onClickButtonInfo, Audio_None);
}

void BaseFrame::_beginText() {
    m_language = g_Lang;
    m_font = g_IsFontTTF;
    if (D_LayoutSwitch::Instance()->SwitchLayout(m_layout, m_root)) {
        // The recorded offsets are zeroed so that the switched layout is moved by the full amount.
        // With 40 still on record, another 40 would give a move of 0.
        const int left = std::exchange(m_offsetLeft, 0), right = std::exchange(m_offsetRight, 0);
        BaseFrame::ScreenOffsetChanged(left, right);
    }
    if (m_built && m_root) m_root->GetRoot()->AutoSetStaticTextId();
}

void BaseFrame::_beginData() {
    if (m_effectPlaying) SetEffectPlaying(false);
}

bool BaseFrame::_areTextsCurrent() const { return m_built && m_language == g_Lang && m_font == g_IsFontTTF; }

void BaseFrame::_updateTexts() {
    // Texts are rewritten only if the language or the font has changed since they were last
    // written.
    if (_areTextsCurrent()) return;
    _reflashFont();
    _writeAnew();
}

void BaseFrame::_reflashFont() {
    if (m_root) m_root->GetRoot()->ReflashFont();
}

void BaseFrame::_beginShow() { g_bUiInit = true; }

void BaseFrame::_endShow() {
    g_bUiInit = false;
    if (m_root) m_root->GetRoot()->reloadTexture();
}

// ---- showing and closing

void BaseFrame::Show() {
    FrameManager* screens = FrameManager::m_pThis;
    if (ExitFrame* exit = ExitFrame::m_pThis.Shown()) exit->Close(true);
    // An index above 0 means that other screens lie above this one. It is taken out first so that
    // it can be added again at the top.
    if (IsCloseLastToShow() && screens->GetFrameIndex(this) > 0) screens->PopFrame(this, false, true);
    if (screens->IsClosingAll()) return;

    // Read before m_shown is set below: showing an open screen again doesn't run _initData.
    const bool wasShown = IsShow();
    // Clears the previous answer, so that a caller can't take it for the result of this show.
    m_returnValue = -1;
    _init();
    if (!m_root) return;  // a screen without a layout would cover the others on the stack, unseen and for ever
    m_shown = true;
    screens->AppendShowFrame(this);
    // A window that a full screen has covered would open again below it, unseen.
    if (!m_shown && screens->PopFrameOnly(this)) screens->AppendShowFrame(this);
    ScreenOffsetChanged(D_UI::m_pThis->GetScreenOffsetL(), D_UI::m_pThis->GetScreenOffsetR());
    _updateTexts();
    if (!wasShown) {
        if (_isTop()) m_root->SetAllEditTouch(true);
        const bool isEnabled = IsEnabled();
        SetEnabled(true);  // the screen may choose a tab while a window lies above
        _fillAnew();
        // A screen that was disabled before filling stays enabled only if it is on top.
        if (!isEnabled) SetEnabled(_isTop());
    }
    m_lastUser = GetUserId();
    if (HoldsNotices()) DoCheckNotify(false);
    _showVN18();
}

void BaseFrame::ShowFrame() {
    FrameManager* screens = FrameManager::m_pThis;
    if (screens->IsClosingAll() || m_shown) return;
    if (m_root) {
        ScreenOffsetChanged(D_UI::m_pThis->GetScreenOffsetL(), D_UI::m_pThis->GetScreenOffsetR());
        if (!m_root->IsVisible()) {
            m_shown = true;
            screens->AppendShowFrame(this);
        }
    }
    if (HoldsNotices()) DoCheckNotify(false);
    if (_isTop() && m_root) m_root->SetAllEditTouch(true);
}

// A screen that is closed below another one keeps its listeners: it comes back.
void BaseFrame::Close(bool animated) {
    if (!m_shown) return;
    FrameManager* screens = FrameManager::m_pThis;
    if (screens->GetFrameIndex(this) <= 0) _removeListeners();
    // Cleared before the calls below, so a nested Close of this screen returns at once.
    m_shown = false;
    if (m_effectPlaying) SetEffectPlaying(false);  // otherwise clicks would stay silent on all screens
    if (m_root) {
        if (m_popUp) m_popUp->Close(false);
        screens->CloseBaseFrame(this, animated);
    }
    screens->CallBackFrame_Check(this);
    NC::Notify(BuildingButtonsChanged, false);
    m_mainFrame = nullptr;
    if (!g_bDoShowFrame) DoCheckNotify(true);
    // Sub-frames close only when the screen has left the stack; one that is merely covered keeps
    // them for its return.
    if (screens->GetFrameIndex(this) == -1)
        for (BaseFrame* sub : m_subFrames) sub->Close(false);
}

bool BaseFrame::IsShow() const { return m_root && m_shown; }

void BaseFrame::_removeListeners() {
    // The set is emptied as well, because Listen skips events that are still in it and would not
    // register them at the next show.
    for (NC::AnyEvent event : std::exchange(m_listeners, {})) NC::RemoveListener(event, this);
}

// ---- on the stack

bool BaseFrame::_isTop() const { return FrameManager::m_pThis->GetTopFrame() == this; }

// A full screen above closes this one, while a window or pop-up leaves it visible but disabled.
bool BaseFrame::FallToBottom(BaseFrame* above, BaseFrame* pushed) {
    if (m_shown && !pushed->_isPopUp()) Close(false);
    PropertyTip::m_pThis->EndShowFrame();
    return _rest(above, pushed);
}

// Unlike FallToBottom this leaves m_shown true, so the screen still counts as shown and Close's
// other steps, such as removing listeners, don't run.
bool BaseFrame::_hideBelow(BaseFrame* above, BaseFrame* pushed) {
    if (m_shown && !pushed->_isPopUp()) {
        if (m_effectPlaying) SetEffectPlaying(false);
        if (m_root) FrameManager::m_pThis->CloseBaseFrame(this, false);
    }
    return _rest(above, pushed);
}

bool BaseFrame::_rest(BaseFrame* above, BaseFrame* pushed) {
    for (BaseFrame* sub : m_subFrames) sub->FallToBottom(above, pushed);
    SetEnabled(false);
    if (m_root) m_root->SetAllEditTouch(false);
    // A window or pop-up doesn't hide what lies below it, so the screen beneath has to be told as
    // well.
    return _isPopUp();
}

bool BaseFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    // Decided before ShowFrame changes the answer of IsShow. A screen still shown is refilled only
    // with Frame_Refreshes and on top; a hidden one is refilled whenever it comes back.
    const bool refreshes = IsShow() ? _isTop() && m_traits & Frame_Refreshes : _comesBack(popped);
    if (!IsShow() && refreshes) ShowFrame();
    if (refreshes) {
        SetEnabled(true);  // the screen may choose a tab while a window still lies above
        _fillAnew();
    }
    return _wake(above, popped, true);
}

bool BaseFrame::_showAgain(BaseFrame* above, BaseFrame* popped, bool announce) {
    if (!IsShow() && _comesBack(popped)) ShowFrame();
    return _wake(above, popped, announce);
}

// True for the top screen, and for screens that a full screen had covered.
bool BaseFrame::_comesBack(BaseFrame* popped) const {
    // If a full screen covered a window and the full screen beneath it, only the window becomes
    // the top, but both have to reappear.
    return _isTop() || (!popped->_isPopUp() && popped->m_root && popped->m_root->IsVisible());
}

bool BaseFrame::_wake(BaseFrame* above, BaseFrame* popped, bool announce) {
    if (_isTop()) {
        for (BaseFrame* sub : m_subFrames) sub->RiseToTop(above, popped);
        if (m_root) m_root->SetAllEditTouch(true);
        if (announce) {
            NC::Notify(ScreenUncovered, this);
            _showVN18();
        }
    }
    SetEnabled(_isTop());
    return _isPopUp();
}

bool BaseFrame::SetShadeVisible(bool visible, bool force) {
    // Unless forced, only windows that the layout doesn't mark as pop-ups have a shade.
    if (!force && (!IsForm() || IsPopFrame())) return false;
    if (!m_root) return true;
    D_Control* shade = GetControl(Shade);
    if (!shade && visible) shade = _makeShade();
    if (shade) shade->setVisible(visible);
    return true;
}

// The shade lies below the screen's own controls, also for touches, and over all screens below.
D_Control* BaseFrame::_makeShade() {
    const Size window = D_UI::GetScreenSize();
    // For a window of 1000 by 600 the shade is 4000 by 2400, placed at -1000, -600, so it reaches
    // past the window's edges although the root may be smaller or offset.
    auto* shade = autorelease(new D_Image(int(window.width * 4), int(window.height * 4)));
    m_root->Append(shade, Shade);
    shade->setPosition(-window.width, -window.height);
    shade->setZ(-100);
    shade->setTag(ShadeTag);
    shade->SetBackground(Img_File, "ui/res/shade.png");
    shade->SetTouchEnable(true);
    shade->SetZoomEnable(false);
    // The shade is larger than the root and would otherwise be cut to it.
    shade->SetClipToParents(false);
    // Attached with or without Frame_ShadeCloses: the trait is tested at the click, so it can
    // still change later.
    shade->AppendEvent(Evt_Click, {this, &BaseFrame::_closeClickShade}, Audio_Click);
    shade->SetEvtPriority(-3);  // the other controls have -4
    shade->ResetTargetedDelegate();
    return shade;
}

void BaseFrame::_closeClickShade(D_Control* control) {
    if (m_traits & Frame_ShadeCloses) _closeClickEvt(control);
}

void BaseFrame::_closeClickEvt(D_Control* control) {
    // A null control counts as a close button, not as the shade, and closes the screen.
    const bool isShade = control && control->getTag() == ShadeTag;
    if (!isShade || m_traits & Frame_ShadeCloses) Close(false);
}

// ---- the display's cut-out

void BaseFrame::ScreenOffsetChanged(int left, int right) {
    if (!m_root || (g_biPoneSreenOffset <= 0 && !PlatformImpl::isAboveAndroid15())) return;
    // Only the difference from the recorded offset moves the controls: going from 0 to 40 moves
    // them by 40, then to 30 by -10. Repeating a call moves nothing, so each show can make it.
    const int moveLeft = left - std::exchange(m_offsetLeft, i16(left));
    const int moveRight = right - std::exchange(m_offsetRight, i16(right));
    if (moveLeft || moveRight) _shiftControls(m_root->GetControls(), moveLeft, moveRight);
    for (BaseFrame* sub : m_subFrames)
        if (sub->IsShow()) sub->ScreenOffsetChanged(left, right);
}

void BaseFrame::_shiftControls(const std::vector<Ptr<D_Control>>& controls, int left, int right) {
    const auto isPage = [this](const D_Control* control) {
        return std::ranges::any_of(
            m_subFrames, [=](const BaseFrame* page) { return page->m_root && page->m_root->GetRoot() == control; });
    };
    for (D_Control* control : controls) {
        if (isPage(control)) continue;  // a page moves its own controls
        // 1 and 3 keep clear of the left edge, 2 of the right one. With another value the control
        // stays, and a canvas has its children examined instead. A moved canvas carries its
        // children along, so they aren't moved again.
        const u8 keepsClear = control->layout.cutOut;
        if (keepsClear == 1 || keepsClear == 3)
            control->setPositionX(control->getPositionX() + left);
        else if (keepsClear == 2)
            control->setPositionX(control->getPositionX() - right);
        else if (auto* canvas = dynamic_cast<D_Canvas*>(control))
            _shiftControls(canvas->GetControls(), left, right);
    }
}

// ---- screens within and over this one

bool BaseFrame::AppendToParent(D_Canvas* canvas) {
    if (FrameManager::m_pThis->IsClosingAll()) return false;
    m_returnValue = -1;
    _init();
    bool appended = false;
    if (m_root) {
        D_Canvas* root = m_root->GetRoot();
        // A root that already hangs somewhere isn't attached twice. The result is then false,
        // which keeps AppendSubFrame from listing the screen again and the destructor from
        // releasing it twice.
        if (!root->getParent() && !root->GetCanvas()) appended = canvas->Append(root, root->GetName());
        ScreenOffsetChanged(D_UI::m_pThis->GetScreenOffsetL(), D_UI::m_pThis->GetScreenOffsetR());
        _updateTexts();
        root->isVisible() ? root->reloadTexture() : root->setVisible(true);
    }
    // Set directly, since an appended screen never passes through the stack here.
    m_shown = true;
    _fillAnew();
    m_lastUser = GetUserId();
    return appended;
}

void BaseFrame::AppendSubFrame(BaseFrame* sub, D_Canvas* canvas, int depth) {
    if (!sub || !canvas) return;
    if (sub->AppendToParent(canvas)) m_subFrames.push_back(sub);
    if (sub->m_root) sub->m_root->ZOrder(depth);
}

bool BaseFrame::IsPopFrame() {
    // Only the layout knows the answer, so asking builds the screen and may run _initUI before any
    // show.
    _init();
    return m_root && m_root->IsPop();
}

void BaseFrame::SetPopFrame(BaseFrame* popUp) {
    if (!popUp || !popUp->IsPopFrame()) return;
    // The link goes both ways: Close uses m_popUp to close the pop-up, and GetFrameOrder follows
    // m_mainFrame downwards.
    m_popUp = popUp;
    popUp->m_mainFrame = this;
}

void BaseFrame::SetMainFrame(BaseFrame* main) {
    if (IsPopFrame()) m_mainFrame = main;
}

int BaseFrame::GetFrameOrder() {
    int order = 0;
    // Counts the links down to the first screen that is no pop-up: a pop-up opened from a pop-up
    // over a full screen gets 2, the lower pop-up 1, the full screen 0.
    for (BaseFrame* frame = this; frame->IsPopFrame() && frame->m_mainFrame; frame = frame->m_mainFrame) ++order;
    return order;
}

// ---- the root

D_Control* BaseFrame::GetControl(std::string_view path) { return m_root ? m_root->GetControl(path) : nullptr; }

void BaseFrame::AddCacheControl(const std::string& name, D_Control* control) {
    if (m_root) m_root->AddCacheControl(name, control);
}

void BaseFrame::SetEnabled(bool enabled) {
    if (m_root) m_root->SetEnabled(enabled);
}

bool BaseFrame::IsEnabled() const { return m_root && m_root->IsEnabled(); }

void BaseFrame::Center() {
    if (m_root) m_root->Center();
}

float BaseFrame::GetFixedSize(int length) const { return m_root ? length * D_UI::m_pThis->GetFixedScale(m_root) : 0; }

void BaseFrame::_showVN18() {
    if (Service::isEdition("vietnameseEditions")) VN18Frame::m_pThis->SetVisiblePosition(_getVN18Position());
}

void BaseFrame::_onClickButtonInfo(D_Control* control) {
    // A tag below 1 names no help text, so the click opens nothing.
    if (control->getTag() >= 1) AlertSimpleDescFrame::m_pThis->Show(68, control->getTag(), {}, true);
}
