/*
 * Gives controls their touch handling: it turns touches into events and calls the handlers bound
 * with AppendEvent() or OnClick(). onEnter() registers the control for touches and onExit() takes
 * it off again. In between, a touch sets m_pressed, its end picks click or drag, and _raise() runs
 * the handlers. m_pressed is cleared after the event, not before, since _raise() can be told to
 * stop without it. Visibility and the outermost canvas are found through m_canvas, which stays set
 * while a hidden canvas keeps the control out of the scene.
 */
#include "uitoolkit/D_Control.h"

#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/Awaited.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ScrollViewEx.h"

using namespace engine;

constexpr float KeepInterval = 0.15f;
constexpr int KeepAction = 1150;  // the tag
constexpr float DragDistance = 8, DragUpDistance = 20;

D_Control::D_Control(D_ControlKind kind, int width, int height) : m_kind(kind) {
    setIgnoreAnchor(true);
    setAnchor({0.5f, 0.5f});
    Node::setContentSize(Size(width, height));
}

D_Control::~D_Control() {
    Director::instance()->touches().remove(this);
    StopUIEffect();
}

void D_Control::SetName(const std::string& name) { m_name = &GetCacheString(name, true); }

const std::string& D_Control::GetName() const {
    static const std::string none;
    return m_name ? *m_name : none;
}

bool D_Control::SetCanvas(D_Canvas* canvas) {
    if (canvas) m_canvas = canvas;
    return canvas;
}

D_Canvas* D_Control::GetMainCanvas() const {
    D_Canvas* main = m_canvas;
    while (main && main->GetCanvas()) main = main->GetCanvas();
    return main;
}

bool D_Control::IsFrameEnable() const {
    const D_Canvas* main = GetMainCanvas();
    // The outermost canvas has no main canvas and gets true here; D_Canvas::onTouchBegan() tests
    // its own flag.
    return !main || main->IsLayoutEnable();
}

bool D_Control::IsVisibleEx() const {
    for (const D_Control* control = this; control; control = control->m_canvas)
        if (!control->isVisible()) return false;
    return true;
}

// The background is read at this moment, so it must be set before the click is bound if it is to
// decide the sound. A handler bound twice for one kind is kept once, though the second call still
// sets the sound.
void D_Control::AppendEvent(D_UI_EvtType kind, D_Handler handler, D_UI_PlayAudioType sound) {
    if (kind < Evt_Move || kind > Evt_Cancel || kind == Evt_IntoSight || kind == Evt_OutOfSight || !handler) return;
    // Dialogs lie on a shade that closes them without a sound. All controls whose background's name comes after the
    // shade's are silent, too.
    if (kind == Evt_Click) m_clickSound = GetBackgroundFile() < "ui/res/shade.png" ? sound : Audio_None;
    const Event event{kind, handler};
    if (std::find(m_events.begin(), m_events.end(), event) == m_events.end()) m_events.push_back(event);
}

void D_Control::OnClick(std::function<void(D_Control*)> click, D_UI_PlayAudioType sound) {
    m_click = std::move(click);
    // The handler is the same each time, so a second OnClick() replaces the function instead of
    // adding another.
    AppendEvent(Evt_Click, {this, &D_Control::_onClick4TouchUpEvt}, sound);
}

void D_Control::_onClick4TouchUpEvt(D_Control* control) {
    // A copy, as the function may call OnClick() and replace m_click while it runs.
    if (const auto click = m_click) click(control);
}

void D_Control::_copyOwnEvents(const D_Control* source) {
    // A handler may name a member function of the source's class, so it is moved to this control
    // only if both have the same class.
    if (typeid(*this) != typeid(*source)) return;
    for (const Event& event : source->m_events)
        if (event.handler.target() == source && (event.kind == Evt_Down || event.kind == Evt_Click))
            AppendEvent(event.kind, event.handler.on(this));
}

void D_Control::RemoveAllEvent() {
    std::erase_if(m_events, [](const Event& event) { return event.kind <= Evt_Keep || event.kind == Evt_Cancel; });
    // Also stops a _raise() under way that asks for a press: its remaining handlers don't run.
    m_pressed = false;
}

// Gives a control its size back if the press had shrunk it.
static void regrow(D_Control* control) {
    if (control->IsZoomEnable() && dynamic_cast<D_Canvas*>(control)) control->setScale(float(control->GetScaleFixed()));
    if (auto* image = dynamic_cast<D_Image*>(control)) image->SetSizeMode(image->GetSizeMode());
}

// Ends a press as if the finger had left the control, with Evt_UpOutside and no click. m_pressed
// is cleared last, since _touchUpOutEvt() asks for it.
void D_Control::RestEvent() {
    if (m_pressed) {
        regrow(this);
        _touchUpOutEvt();
    }
    m_pressed = false;
}

static const D_Control* s_triggered = nullptr;

void D_Control::TriggerClick() {
    Busy busy(this);
    // A click handler may trigger another control, so the outer one is put back afterwards.
    const D_Control* outer = std::exchange(s_triggered, this);
    m_pressed = true;
    _touchUpEvt();
    m_pressed = false;
    s_triggered = outer;
}

bool D_Control::IsTouchInRect(const Touch* touch) const {
    if (nodeToWorld().isFlat()) return false;
    // The special touch area counts only if neither side is 0: one of 50 by 0 gives way to the
    // whole control.
    const bool hasRect = m_rectTouch.size.width && m_rectTouch.size.height;
    return (hasRect ? m_rectTouch : Rect(0, 0, _width(), _height())).contains(toNode(touch));
}

bool D_Control::IsTouchInRectEx(const Touch* touch) const {
    if (!IsTouchInRect(touch)) return false;
    if (!m_clipToParents) return true;
    // A control that sticks out of its canvas takes no touch on the part outside. Each canvas up
    // to the outermost must contain the touch.
    for (const D_Control* canvas = m_canvas; canvas; canvas = canvas->m_canvas)
        if (!canvas->IsTouchInRect(touch)) return false;
    return true;
}

D_Control* D_Control::SetEvtPriority(int priority) {
    m_priority = priority;
    return this;
}

void D_Control::ResetTargetedDelegate() {
    if (!IsVisibleEx()) return;
    _resetTargetedDelegate();
    if (m_kind != Kind_Canvas) return;
    for (D_Control* control : static_cast<D_Canvas*>(this)->GetControls()) control->ResetTargetedDelegate();
}

// The outermost canvas shifts the touch priorities of all controls in its layout.
void D_Control::_resetTargetedDelegate() {
    const D_Canvas* main = GetMainCanvas();
    // With an outermost canvas at 10, a control of priority 2 registers at 2 + 10 + 4 = 16. The
    // outermost canvas itself gets no shift.
    const int shift = main ? main->GetEvtPriority() + 4 : 0;
    Director::instance()->touches().add(this, m_priority + shift, m_swallows);
    _unscheduleKeep();
}

bool D_Control::_isCanTouchBegan(const Touch* touch) {
    return m_enabled && m_touchEnable && IsFrameEnable() && IsVisibleEx() && IsTouchInRectEx(touch) &&
           (!m_eventCheck || m_eventCheck(this));
}

bool D_Control::onTouchBegan(Touch* touch) {
    if (!_isCanTouchBegan(touch)) return false;
    m_moved = false;
    m_pressed = true;
    m_touchStart = touch->location;
    return true;
}

void D_Control::onTouchEnded(Touch* touch) {
    if (!m_pressed || !_isCanTouchBegan(touch)) return;
    const Point way = touch->location - m_touchStart;
    m_moved = std::abs(way.x) > DragDistance || std::abs(way.y) > DragDistance;
    // Only a pull up by more than 20 with m_dragUp is a drag: (0, 25) raises Evt_Move, while (0,
    // 15) goes on as a click with m_moved set.
    if (m_moved && m_dragUp && way.y > DragUpDistance)
        _touchMoveEvt();
    else
        _touchUpEvt();
    m_pressed = false;
}

// The system has taken the touch away.
void D_Control::onTouchCancelled(Touch*) {
    _unscheduleKeep();
    if (!m_pressed) return;
    regrow(this);
    _touchCancelEvt();
    m_pressed = false;
}

// The first frame after a touch brings the time before it. If that was long, a tap would count as held, so the beat
// begins when that frame's time has been told.
void D_Control::_scheduleKeep() {
    if (!_has(Evt_Keep)) return;
    const auto begin = [this] { schedule({this, &D_Control::_touchKeepHearbeat}, KeepInterval); };
    runAction(act::call(begin))->setTag(KeepAction);
}

void D_Control::_unscheduleKeep() {
    // The press may end before the queued action has run, so both the action and the beat are
    // stopped.
    stopActionByTag(KeepAction);
    unschedule({this, &D_Control::_touchKeepHearbeat});
}

void D_Control::_touchKeepHearbeat(float) { _raiseInScene(Evt_Keep); }

bool D_Control::_has(D_UI_EvtType kind) const {
    return std::any_of(m_events.begin(), m_events.end(), [&](const Event& event) { return event.kind == kind; });
}

// Handlers may bind others, close the screen, or end the touch. If the touch has ended, the remaining handlers don't
// run.
void D_Control::_raise(D_UI_EvtType kind, bool whilePressed) {
    Busy busy(this);
    // The copy keeps the loop valid while handlers bind or remove others. Those bound now run from
    // the next event on.
    const auto events = m_events;
    for (const Event& event : events) {
        if (whilePressed && !m_pressed) return;
        if (event.kind != kind) continue;
        if (kind == Evt_Click && m_clickSound == Audio_Click && !AudioManager::m_pThis->screenEffect) PlayClickSound();
        event.handler(this);
    }
}

void D_Control::_touchDownEvt() {
    if (m_enabled && IsFrameEnable() && IsVisibleEx()) _raise(Evt_Down, true);
}

bool D_Control::_touchUpEvt() {
    if (!m_enabled || !m_touchEnable || !m_pressed || !_has(Evt_Click) || !IsFrameEnable() || !IsVisibleEx() ||
        !_isContainerClicked())
        return false;
    // True though no handler runs, so that D_Canvas::onTouchEnded() doesn't raise Evt_Cancel for
    // the ignored click.
    if (Awaited::IsBy(this)) return true;
    const Awaited asks(this);
    _raise(Evt_Click, true);
    return true;
}

// A control in a list or scroll view is clicked only if the player didn't drag the list. TriggerClick() always clicks.
bool D_Control::_isContainerClicked() const {
    if (this == s_triggered) return true;
    const Node* main = GetMainCanvas();
    // The nearest list or scroll view decides alone; one farther out isn't asked.
    for (Node* node = getParent(); node && node != main; node = node->getParent()) {
        if (auto* list = dynamic_cast<D_ListBox*>(node)) return list->IsClicked();
        if (auto* view = dynamic_cast<D_ScrollViewEx*>(node)) return view->IsClicked();
    }
    return true;
}

bool D_Control::_touchMoveEvt() {
    if (!m_enabled || !m_touchEnable || !m_pressed || !_has(Evt_Move)) return false;
    _raise(Evt_Move, true);
    return true;
}

void D_Control::_touchCancelEvt() {
    if (m_enabled && m_touchEnable && IsFrameEnable() && IsVisibleEx()) _raise(Evt_Cancel, true);
}

void D_Control::_touchUpOutEvt() {
    // Visibility isn't tested, because setVisible() hides the control before RestEvent() gets
    // here.
    if (m_enabled && m_pressed) _raise(Evt_UpOutside, false);
}

void D_Control::_raiseInScene(D_UI_EvtType kind) {
    if (m_enabled && isVisible() && getParent() && getParent()->isVisible()) _raise(kind, false);
}

// Registers for touches before its children do, so that the children get them first.
void D_Control::onEnter() {
    Awaited::Forget(this);  // a request of this control may have been sent after it was closed
    _resetTargetedDelegate();
    Node::onEnter();
    if (!m_effectIds.empty()) PlayUIEffect(m_effectIds);
}

void D_Control::onExit() {
    // Leaving the scene drops the press without an event; only the size is put back.
    if (m_pressed) regrow(this);
    m_pressed = false;
    Awaited::Forget(this);
    Director::instance()->touches().remove(this);
    _unscheduleKeep();
    StopUIEffect();
    Node::onExit();
}

void D_Control::setVisible(bool visible) {
    if (visible == isVisible()) return;
    Busy busy(this);
    Node::setVisible(visible);
    // Comes after Node::setVisible(), as a canvas's reloadTexture() does nothing while it is
    // hidden.
    if (visible) reloadTexture();
    RestEvent();
}
