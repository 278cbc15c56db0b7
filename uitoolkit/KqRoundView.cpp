/*
 * Turns a ring of places by drags or animations and tells the delegate where each place now
 * stands. The state behind it is m_angle, which _report turns into points. Animations go through
 * _run and end in stopScrolling, which also tells the delegate that the turn is over. Drags set
 * m_animating too, and while it is set, new touches and _turnBy are refused. The delegate is
 * called without a null check, even from onExit.
 */
#include "uitoolkit/KqRoundView.h"

#include "engine/Director.h"
#include "uitoolkit/D_Control.h"

using namespace engine;

constexpr int Priority = -6;
constexpr float StepSeconds = 0.75f, SnapSeconds = 0.15f, Overshoot = 10;
constexpr float DeadPart = 1 / 30.f;  // of the window's width: a drag that doesn't turn the ring yet
constexpr float FlingSpeed = 1, FastSpeed = 3;

KqRoundView* KqRoundView::create(float radiusX, float radiusY, float startAngle, float yFactor,
                                 const D_Control* control, KqRoundViewDelegate* delegate) {
    auto* view = autorelease(new KqRoundView);
    view->m_startAngle = startAngle;
    view->m_yFactor = yFactor;
    view->m_circumference = 2 * float(M_PI) * radiusX;
    view->m_control = control;
    view->m_delegate = delegate;
    view->setContentSize(Size(2 * radiusX, 2 * radiusY));
    view->setTouchEnabled(true);
    return view;
}

void KqRoundView::AddNewNode(bool place) {
    ++m_places;
    if (place) _report();
}

void KqRoundView::_report() {
    std::vector<Point> points;
    for (int i = 0; i < m_places; ++i) {
        // With 4 places, raising m_angle from 0 to 90 brings place 1 to where place 0 stood. The
        // points lie on a circle of radius 1, with y multiplied by m_yFactor.
        const float angle = (m_startAngle + i * 360.f / m_places - m_angle) * float(M_PI) / 180;
        points.emplace_back(std::cos(angle), std::sin(angle) * m_yFactor);
    }
    m_delegate->relocateNode(points);
}

float KqRoundView::_nearestSlot() const {
    if (!m_places) return 0;
    const int slot = _slot(), turned = int(m_angle);
    const int upper = (_slotsTurned() + (turned >= 0 ? 1 : 0)) * slot;
    // With a slot of 60 and one slot turned, upper is 120. An angle of 100 is 20 short of it and
    // goes to 120; 80 is 40 short and goes to 60.
    return upper - turned < slot / 2.f ? upper : upper - slot;
}

IntervalAction* KqRoundView::_turn(float from, float to, float seconds) {
    return act::during(seconds, [=, this](float progress) {
        m_angle = from + (to - from) * progress;
        _report();
        m_delegate->roundViewRotating();
    });
}

void KqRoundView::_run(std::initializer_list<IntervalAction*> turns) {
    stopAllActions();
    m_animating = true;
    std::vector<IntervalAction*> all = turns;
    all.push_back(act::call(this, &KqRoundView::stopScrolling));
    runAction(act::sequence(all));
}

void KqRoundView::setRotateOffset(float angle, bool animated) {
    if (animated) return _run({_turn(m_angle, angle, SnapSeconds)});
    if (m_animating) stopScrolling();
    m_angle = angle;
    _report();
}

void KqRoundView::setRotateOffsetInDuration(float angle, float seconds, bool overshoot) {
    if (!overshoot) return _run({_turn(m_angle, angle, seconds)});
    // m_speed still holds the drag's last value here, because stopScrolling clears it only after
    // the turn.
    const float beyond = angle + (m_speed > 0 ? Overshoot : -Overshoot);
    _run({_turn(m_angle, beyond, seconds * 2 / 3), _turn(beyond, angle, SnapSeconds)});
}

void KqRoundView::_turnBy(int slots) {
    if (!m_animating) _run({_turn(m_angle, (_slotsTurned() + slots) * _slot(), StepSeconds)});
}

void KqRoundView::stopScrolling() {
    m_moved = m_animating = false;
    m_speed = 0;
    stopAllActions();
    _report();
    m_delegate->roundViewEndRotate();
}

void KqRoundView::registerWithTouchDispatcher() {
    m_held = false;  // a finger that was down meanwhile is lifted unnoticed
    Director::instance()->touches().add(this, Priority, false);
}

bool KqRoundView::onTouchBegan(Touch* touch) {
    if (m_held || m_animating || !isVisible() || !m_control->IsVisibleEx() || !m_control->IsTouchEnable() ||
        !m_control->IsFrameEnable() || !m_control->IsTouchInRectEx(touch))
        return false;
    m_touchPoint = toNode(touch);
    m_held = true;
    m_moved = false;
    m_speed = 0;
    return true;
}

void KqRoundView::onTouchMoved(Touch* touch) {
    const Point point = toNode(touch);
    const float way = m_touchPoint.x - point.x;
    // getScaleX turns the view's own units into those of its parent. At scale 1 in a window 1280
    // wide, a drag of 42 points doesn't count yet.
    if (!m_moved && std::abs(way) * getScaleX() < DeadPart * Director::instance()->getWinSize().width) return;
    m_touchPoint = point;
    m_animating = true;
    // The first move that counts only renews m_touchPoint, so the ring doesn't jump by the
    // distance dragged so far.
    if (!std::exchange(m_moved, true)) return m_delegate->roundViewStartRotate();
    // Degrees since the last move event, not per second. A drag as long as the circumference makes
    // a full turn.
    m_speed = way * 360 / m_circumference;
    m_angle += m_speed;
    _report();
}

// A quick drag turns the ring to the next place, a slow one to the nearest.
void KqRoundView::onTouchEnded(Touch*) {
    m_held = false;
    if (!std::exchange(m_moved, false)) return;
    if (std::abs(m_speed) <= FlingSpeed) return setRotateOffset(_nearestSlot(), true);
    // With a slot of 60, angle 80 and one slot turned, next is 1 or 0 and leads to 120 or 60. At
    // -80 with -1 turned, it is 0 or -1 and leads to -60 or -120.
    const int next = (m_speed > 0) - (int(m_angle) < 0);
    setRotateOffsetInDuration((_slotsTurned() + next) * _slot(), StepSeconds, std::abs(m_speed) > FastSpeed);
}

void KqRoundView::onTouchCancelled(Touch* touch) { onTouchEnded(touch); }

void KqRoundView::onExit() {
    Layer::onExit();
    m_held = false;
    // Snaps without animation, so that stopScrolling reports places at rest even if a drag was cut
    // off.
    m_angle = _nearestSlot();
    stopScrolling();
}
