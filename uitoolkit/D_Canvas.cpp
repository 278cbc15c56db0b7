/*
 * Holds named controls, passes state such as enabled, gray or texture use down to them, and acts
 * as a button when touches are enabled. m_controls keeps the controls alive; the scene has them
 * only while the canvas is visible, so walks over the layout use m_controls and not the scene's
 * children. A press belongs to the finger that began it. m_pressed stays set until the closing
 * event has been raised, because a click, a drag or a cancel is raised only while it is set.
 */
#include "uitoolkit/D_Canvas.h"

#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/Report.h"

using namespace engine;

constexpr float PressedScale = 0.85f;
constexpr float DragDistance = 8, DragUpDistance = 20;
constexpr float SwipePart = 0.2f;  // share of the canvas's width

D_Canvas::D_Canvas(D_ControlKind kind, int width, int height) : D_Control(kind, width, height) {}

D_Canvas::~D_Canvas() { RemoveAll(); }

std::string D_Canvas::_describe() const { return DescribeControl(this); }

bool D_Canvas::Append(D_Control* control, const std::string& name) {
    if (!control || !control->SetCanvas(this)) return false;
    control->SetName(name);
    control->SetEvtPriority(GetEvtPriority());
    m_controls.push_back(control);
    if (isCascadeOpacity()) control->SetRecursiveCascadeOpacityEnabled(true);
    if (!m_showTextured) control->SetShowTextured(false);
    // In a hidden canvas the control waits in m_controls until setVisible() adds it to the scene.
    if (isVisible()) addChild(control);
    return true;
}

// Layouts differ in whether the name of a control that is looked for at any depth begins with a "#".
static std::string_view plain(std::string_view name) { return name.substr(name.starts_with('#')); }

// Splits at the first dot: "Top.List.Name" finds "Top" here and then looks for "List.Name" in it.
// Within one canvas an exact name wins over an earlier one that differs by a leading "#". The
// result is null if a step fails.
D_Control* D_Canvas::GetControl(std::string_view path) {
    const size_t dot = path.find('.');
    if (dot != path.npos && dot > 0) {
        D_Control* parent = GetControl(path.substr(0, dot));
        const bool holds = parent && (parent->GetKind() == Kind_Canvas || parent->GetKind() == Kind_Custom);
        return holds ? static_cast<D_Canvas*>(parent)->GetControl(path.substr(dot + 1)) : nullptr;
    }
    for (D_Control* control : m_controls)
        if (control->GetName() == path) return control;
    for (D_Control* control : m_controls)
        if (!path.empty() && plain(control->GetName()) == plain(path)) return control;
    return nullptr;
}

static D_Control* find(const D_Canvas& in, std::string_view name, bool asWritten) {
    for (D_Control* control : in.GetControls())
        if (asWritten ? control->GetName() == name : plain(control->GetName()) == plain(name)) return control;
    for (D_Control* control : in.GetControls()) {
        const auto* canvas = dynamic_cast<D_Canvas*>(control);
        if (auto* view = dynamic_cast<D_ScrollViewEx*>(control)) canvas = view->GetContent();
        if (D_Control* found = canvas ? find(*canvas, name, asWritten) : nullptr) return found;
    }
    return nullptr;
}

// A layout may have both "#Reward" and "Reward".
D_Control* D_Canvas::FindControl(std::string_view name) {
    if (name.empty()) return nullptr;
    // The whole tree is searched for the exact name first, so a deep "Reward" beats a "#Reward"
    // near the top.
    D_Control* own = find(*this, name, true);
    return own ? own : find(*this, name, false);
}

void D_Canvas::RemoveControl(D_Control* control) {
    const auto place = std::find(m_controls.begin(), m_controls.end(), control);
    if (!control || place == m_controls.end()) return;
    // Erasing drops the canvas's reference and removeChild() may drop the last one, so this one
    // keeps the control alive until the end.
    const Ptr<D_Control> removed = control;
    m_controls.erase(place);
    control->m_canvas = nullptr;
    removeChild(control);
}

void D_Canvas::RemoveControl(const std::string& name) {
    D_Control* control = GetControl(name);
    // A path with dots may lead into an inner canvas, and the control must be taken out of that
    // one.
    if (control) control->GetCanvas()->RemoveControl(control);
}

void D_Canvas::RemoveAll() {
    // m_controls is emptied first, so code that runs while a control leaves the scene finds no
    // half-removed list. The exchanged vector keeps the controls alive through the loop.
    for (D_Control* control : std::exchange(m_controls, {})) {
        control->m_canvas = nullptr;
        removeChild(control);
    }
}

void D_Canvas::EndTouches() {
    Busy busy(this);
    RestEvent();
    for (D_Control* control : std::vector(m_controls))  // handlers may remove controls
        if (auto* canvas = dynamic_cast<D_Canvas*>(control))
            canvas->EndTouches();
        else
            control->RestEvent();
}

void D_Canvas::ReflashFont() {
    for (D_Control* control : m_controls) {
        if (auto* label = dynamic_cast<D_Label*>(control)) label->ReflashFont();
        if (auto* list = dynamic_cast<D_ListBox*>(control)) list->ReflashFont();
        if (auto* canvas = dynamic_cast<D_Canvas*>(control)) canvas->ReflashFont();
    }
}

void D_Canvas::AutoSetStaticTextId() {
    for (D_Control* control : m_controls) {
        if (auto* list = dynamic_cast<D_ListBox*>(control)) {
            list->GetTemplate()->AutoSetStaticTextId();
            for (D_Canvas* row : list->GetItems()) row->AutoSetStaticTextId();
            for (D_Canvas* row : list->GetFreeItems()) row->AutoSetStaticTextId();
        } else if (auto* view = dynamic_cast<D_ScrollViewEx*>(control)) {
            view->GetContent()->AutoSetStaticTextId();
        } else if (auto* canvas = dynamic_cast<D_Canvas*>(control)) {
            canvas->AutoSetStaticTextId();
        } else if (auto* label = dynamic_cast<D_Label*>(control)) {
            if (label->GetStaticTextId() > 0) label->SetTextId(label->GetStaticTextId(), true);
        }
    }
}

void D_Canvas::SetEnabled(bool enabled) {
    D_Control::SetEnabled(enabled);
    // Overrides what was set on the controls before: one that was disabled by itself is enabled
    // again with the canvas.
    for (D_Control* control : m_controls) control->SetEnabled(enabled);
}

void D_Canvas::SetGray(bool gray) {
    D_Control::SetGray(gray);
    for (D_Control* control : m_controls) {
        const D_ControlKind kind = control->GetKind();
        // Other kinds, such as labels, aren't told.
        if (kind == Kind_Image || kind == Kind_Canvas || kind == Kind_Custom) control->SetGray(gray);
    }
}

void D_Canvas::SetShowTextured(bool show) {
    if (show == m_showTextured) return;
    D_Control::SetShowTextured(show);
    for (D_Control* control : m_controls) control->SetShowTextured(show);
    if (show)
        reloadTexture();
    else if (g_TextureAutoRelease)
        releaseTexture();
}

void D_Canvas::SetScaleFixed(double scale) {
    D_Control::SetScaleFixed(scale);
    for (D_Control* control : m_controls) {
        // Works on the present values, so each call scales further: at 1.5, x goes from 10 to 15
        // and then to 22.5. Font sizes lose their fraction, as in 15 to 22.
        control->setPosition(control->getPosition() * float(scale));
        if (auto* label = dynamic_cast<D_Label*>(control)) label->SetFontSize(int(label->GetFontSize() * scale));
    }
}

void D_Canvas::SetRecursiveCascadeOpacityEnabled(bool cascade) {
    D_Control::SetRecursiveCascadeOpacityEnabled(cascade);
    for (D_Control* control : m_controls) control->SetRecursiveCascadeOpacityEnabled(cascade);
}

void D_Canvas::ClearData(bool withChildren) {
    D_Control::ClearData();
    if (!withChildren) return;
    for (D_Control* control : m_controls) control->ClearData(true);
}

void D_Canvas::releaseTexture() {
    D_Control::releaseTexture();
    for (D_Control* control : m_controls) control->releaseTexture();
}

void D_Canvas::reloadTexture() {
    // A hidden canvas loads nothing. D_Control::setVisible() calls this again once the canvas
    // shows.
    if (!m_showTextured || !IsVisibleEx()) return;
    D_Control::reloadTexture();
    for (D_Control* control : m_controls) control->reloadTexture();
}

void D_Canvas::setContentSize(Size size) {
    D_Control::setContentSize(size);
    for (D_Control* control : m_controls) control->Center();
}

// A hidden canvas takes its controls out of the scene, so that they aren't drawn and take no touches.
void D_Canvas::setVisible(bool visible) {
    if (visible == isVisible()) return;
    Busy busy(this);
    D_Control::setVisible(visible);
    for (size_t i = 0; i < m_controls.size(); ++i) {  // handlers may remove controls
        const Ptr<D_Control> control = m_controls[i];
        if (visible) {
            // A handler that ran in D_Control::setVisible() may have appended a control, and
            // Append() has put it in the scene by then.
            if (!control->getParent()) addChild(control);
        } else {
            // Must come before the removal: onExit() drops a press without an event, while this
            // raises Evt_UpOutside.
            control->RestEvent();
            removeChild(control, false);
        }
    }
}

void D_Canvas::onEnter() {
    m_offStage = false;
    D_Control::onEnter();
}

void D_Canvas::onExit() {
    m_offStage = true;
    D_Control::onExit();
}

void D_Canvas::_callTouchEx(const D_TouchHandler& handler, Point at) {
    if (handler) handler(0, int(at.x), int(at.y), this);
}

bool D_Canvas::_isOther(const Touch* touch) const { return touch->id != m_finger; }

// While the canvas is pressed, a second finger does nothing, neither here nor behind.
bool D_Canvas::onTouchBegan(Touch* touch) {
    if (m_offStage || !m_layoutEnable) return false;
    if (m_pressed) return IsTouchInRectEx(touch);
    if (!_isCanTouchBegan(touch)) return false;
    m_finger = touch->id;
    // Set before _touchDownEvt(), whose handlers run only while the canvas is pressed.
    m_pressed = m_inside = true;
    m_moved = false;
    m_touchStart = touch->location;
    if (m_zoomEnable) setScale(float(GetScaleFixed() * PressedScale));
    _touchDownEvt();
    _scheduleKeep();
    _callTouchEx(m_touchDownEx, m_touchStart);
    return true;
}

void D_Canvas::onTouchMoved(Touch* touch) {
    if (_isOther(touch)) return;
    const bool inside = IsTouchInRectEx(touch);
    if (inside != m_inside) {
        m_inside = inside;
        _raiseInScene(inside ? Evt_MoveIn : Evt_MoveOut);
    }
    _callTouchEx(m_touchMoveEx, touch->location);
}

void D_Canvas::onTouchEnded(Touch* touch) {
    if (_isOther(touch)) return;
    // Full size again before the finger's place is tested. A canvas 100 wide is 85 wide while
    // pressed, and a release at its edge would count as outside.
    if (m_zoomEnable) setScale(float(GetScaleFixed()));
    m_inside = false;
    _unscheduleKeep();
    // A handler may have ended the press meanwhile. Then the size and the beat are all there is to
    // undo.
    if (!m_pressed) return;

    const Point way = touch->location - m_touchStart;
    // With m_dragUp, a way of (3, 25) raises Evt_Move and ends the touch without m_touchUpEx or a
    // click. A way of (10, 2) only sets m_moved and can still click.
    if (std::abs(way.x) > DragDistance || std::abs(way.y) > DragDistance) {
        if (m_dragUp && way.y > DragUpDistance) {
            _touchMoveEvt();
            m_pressed = false;
            return;
        }
        m_moved = true;
    }
    _callTouchEx(m_touchUpEx, touch->location);

    const float swipe = getContentSize().width * SwipePart;
    // At a width of 300, a way of 60 to the right is a swipe. It wins over the click, but only if
    // a handler is bound for that side; otherwise the touch goes on to the tests below. Inside the
    // canvas, a click that can't be raised ends as Evt_Cancel.
    if (_has(Evt_SwipeRight) && way.x >= swipe)
        _raiseInScene(Evt_SwipeRight);
    else if (_has(Evt_SwipeLeft) && -way.x >= swipe)
        _raiseInScene(Evt_SwipeLeft);
    else if (!IsTouchInRectEx(touch))
        _touchUpOutEvt();
    else if (!_touchUpEvt())
        _touchCancelEvt();
    m_pressed = false;
}

void D_Canvas::onTouchCancelled(Touch* touch) {
    if (!_isOther(touch)) D_Control::onTouchCancelled(touch);
}

// Controls of the kinds that give false are missing from a cloned canvas, so GetControl() doesn't
// find them there.
static bool isCopied(const D_Control* control) {
    switch (control->GetKind()) {
        case Kind_Control:
        case Kind_LabelBMP:
        case Kind_ScrollView:
        case Kind_ScrollViewEx:
        case Kind_Slider:
            return false;
        default:
            return true;
    }
}

// Controls that the layout hides stay hidden until the copy is filled.
void D_Canvas::_appendSub(D_Canvas* target, D_Control* source) {
    D_Control* copy = isCopied(source) ? source->Clone() : nullptr;
    if (!copy) return;
    copy->setVisible(source->isVisible());
    target->Append(copy, source->GetName());
}

D_Control* D_Canvas::Clone() {
    auto* copy = autorelease(new D_Canvas(_width(), _height()));
    for (D_Control* control : m_controls) _appendSub(copy, control);
    copy->AttributeClone(this);
    return copy;
}
