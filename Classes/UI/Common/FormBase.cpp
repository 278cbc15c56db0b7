/*
 * Opens and closes windows with a short pop and keeps the stack of screens in step with it. An
 * animated Close leaves the window on show, sets m_closing and starts a timer; _doPopFrameOnly
 * then does the real closing through _doClose. While m_closing is set, that timer is pending.
 * Showing the window again, or closing it without animation, therefore completes the old close
 * first.
 */
#include "Classes/UI/Common/FormBase.h"

#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/PropertyTip.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

FormBase::FormBase(std::string layout, int traits)
    : BaseFrame(std::move(layout), traits | Frame_Form | Frame_HoldsNotices) {}

void FormBase::_beginUI() {
    BaseFrame::_beginUI();
    D_Control* close = GetControl("CloseImg");
    if (!close) close = GetControl("FormBaseMain.ButtonClose");
    if (close) close->AppendEvent(Evt_Click, {this, &FormBase::_closeClickEvt}, Audio_None);
    // Other names may belong to a button that the screen binds itself, which replaces this click.
    for (const char* other : {"#CloseImg", "#ButtonClose", "#BtnClose", "#CloseBtn", "#CloseCanvas", "#Close"}) {
        if (close) break;
        close = GetControl(other);
        if (close) close->OnClick([this](D_Control* button) { _closeClickEvt(button); }, Audio_None);
    }
    if (auto* title = dynamic_cast<D_Label*>(GetControl("TitleLabel"))) title->SetTTFColor({0, 0, 0});
}

void FormBase::SetTitle(const std::string& text) {
    if (text.empty()) return;  // the language lacks it: the layout has its own
    // Only the first of these labels that exists gets the text.
    for (const char* title : {"TitleLabel", "#TitleLabel", "#LabelTitle", "#titleLabel"})
        if (GetControl(title)) return Text(title, text);
}

// An action stopped halfway leaves the scale where it was, so it is set back to 1.
static void rest(D_Frame* root) {
    if (!root) return;
    root->GetRoot()->stopAllActions();
    root->GetRoot()->setScale(1);
}

void FormBase::_pop(float scale) {
    // scaleBy multiplies the present scale, so a pop on top of another would not end at 1.
    rest(GetRoot());
    IntervalAction* there = act::scaleBy(0.1f, scale);
    GetRoot()->GetRoot()->runAction(act::sequence({there, there->reverse()}));
}

void FormBase::Show() {
    // Otherwise the pending timer would close the window that has just been shown again.
    if (m_closing) _doPopFrameOnly();
    BaseFrame::Show();
}

void FormBase::Show(bool animated) {
    FrameManager* screens = FrameManager::m_pThis;
    if (IsCloseLastToShow() && screens->GetFrameIndex(this) > 0) screens->PopFrame(this, false, true);
    // A closing window still counts as shown, but it has to open again.
    if (m_shown && !m_closing) return;
    // Named with its class, so that a Show() of a derived screen isn't called from here.
    FormBase::Show();
    rest(GetRoot());
    if (GetRoot() && animated && !_has(Frame_Still)) _pop(1.06f);
    StepManager::m_pThis->checkStep(true);
}

void FormBase::ShowFrame() {
    if (m_closing) _doPopFrameOnly();
    // Without a root there is nothing to bring back; this method doesn't load the layout.
    if (m_shown || !GetRoot()) return;
    GetRoot()->GetRoot()->stopAllActions();
    m_shown = true;
    if (!GetRoot()->IsVisible()) {
        FrameManager::m_pThis->AppendShowFrame(this);
        GetRoot()->GetRoot()->setScale(1);
        StepManager::m_pThis->checkStep(true);
    }
    if (_isTop()) GetRoot()->SetAllEditTouch(true);
}

void FormBase::Close(bool animated) {
    // Cuts a running shrink short; an animated close leaves it to its timer.
    if (m_closing && !animated) _doPopFrameOnly();
    if (!m_shown || m_closing) return;
    animated = animated && m_closesAnimated && !StepManager::m_pThis->IsGuide();
    if (animated) SetEnabled(false);  // a shrinking window takes no touches
    PropertyTip::m_pThis->EndShowFrame();
    FrameManager::m_pThis->CloseFrame(this, animated);
    // CloseFrame may already have taken the window off the screen, and then there is nothing left
    // to animate.
    if (!GetRoot() || !GetRoot()->IsVisible()) {
        if (GetRoot() && FrameManager::m_pThis->GetFrameIndex(this) <= 0) _doClose();
        m_shown = false;
    } else if (animated && !_has(Frame_Still)) {
        m_closing = true;
        _pop(0.95f);
        // Runs once after 0.2 seconds, which is the time of the two halves of 0.1 in _pop.
        Director::instance()->scheduler().schedule(this, {this, &FormBase::_doPopFrameOnly}, 0, 0, 0.2f);
    } else {
        _doClose();
    }
    NC::Notify(BuildingButtonsChanged, false);
}

void FormBase::_doPopFrameOnly(float) {
    m_closing = false;
    // Show, ShowFrame and Close come here before the time is up, and the timer must not fire after
    // that.
    Director::instance()->scheduler().unschedule(this, {this, &FormBase::_doPopFrameOnly});
    GetRoot()->SetReleaseTexture(false);
    // A window below another one leaves the stack first, because only a screen outside the stack closes for good.
    if (!_isTop() && FrameManager::m_pThis->PopFrameOnly(this)) SetShown(true);
    _doClose();
    GetRoot()->SetReleaseTexture(true);
    // Undoes the SetEnabled(false) of Close, or the window would take no touches the next time.
    SetEnabled(true);
}

void FormBase::_doClose() {
    rest(GetRoot());
    BaseFrame::Close(false);
}

void FormBase::_closeClickEvt(D_Control*) {
    // The close buttons are bound with Audio_None, so the sound is played here.
    PlayClickSound();
    Close(true);
}
