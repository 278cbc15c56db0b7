/*
 * Moves a node around a circle, and lets an endless repeat be ended from outside. Ending it puts
 * the inner action at its final state before the repeat counts as done.
 */
#include "map/NodeActions.h"

#include <numbers>

using std::numbers::pi_v;

CircularAction* CircularAction::create(float duration, float radius, float startDegrees, bool counterClockwise) {
    return engine::autorelease(
        new CircularAction(duration, radius, startDegrees * pi_v<float> / 180, counterClockwise));
}

void CircularAction::start(engine::Node* target) {
    IntervalAction::start(target);
    // Only the first start sets the centre; a repeated start would otherwise take a point on the
    // circle.
    if (!m_center) m_center = target->getPosition();
}

void CircularAction::update(float progress) {
    if (!m_target) return;
    const float angle = 2 * pi_v<float> * progress + m_startAngle;
    const float rise = m_radius * std::sin(angle);
    m_target->setPosition(m_center->x + m_radius * std::cos(angle), m_center->y + (m_counterClockwise ? rise : -rise));
}

void CustomRepeatForever::step(float dt) {
    if (!m_done) RepeatForever::step(dt);
}

void CustomRepeatForever::StopFlashing() {
    if (m_target) m_inner->update(1);
    m_done = true;
}
