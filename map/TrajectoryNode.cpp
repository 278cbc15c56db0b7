/*
 * Sends the head of a comet round a circle or a rectangle without end. Both plays begin with
 * _start, which readies the head, and hand one round to _follow, which repeats it and keeps it in
 * m_way for ResumeActions to run again.
 */
#include "map/TrajectoryNode.h"

#include "map/NodeActions.h"

namespace act = engine::act;
using engine::Point;

bool TrajectoryNode::_start() {
    const auto* comet = nodeInfo ? nodeInfo->kind<CometData>(0) : nullptr;
    statusId = 0;
    if (!comet || !_sendHead(*comet)) return false;
    m_head->setScale(m_head->getScale() / getScale());
    return true;
}

void TrajectoryNode::_follow(engine::IntervalAction* way) {
    m_way = act::forever(way);
    m_head->runAction(m_way);
}

// The head stopped when the node left the scene with its screen.
void TrajectoryNode::ResumeActions() {
    CometNode::ResumeActions();
    if (m_head && m_way) m_head->runAction(m_way);
}

void TrajectoryNode::PlayWidthRadius(float seconds, float radius, bool counterClockwise) {
    if (!_start()) return;
    _follow(CircularAction::create(seconds, radius / getScale(), 0, counterClockwise));
}

void TrajectoryNode::PlayWidthRect(float seconds, float width, float height, bool counterClockwise) {
    if (!_start() || width + height <= 0) return;
    // Divided by the node's scale to cancel it out: width 200 at scale 2 gives a = 50.
    const float a = width / getScale() / 2, b = height / getScale() / 2;
    // The time is shared out by length, for an even pace: 6 seconds on 200 by 100 give 2 across
    // and 1 up.
    const float across = seconds * width / (width + height) / 2, up = seconds / 2 - across;
    const float side = counterClockwise ? 1 : -1;
    m_head->setPosition(-a * side, -b);
    _follow(act::sequence({act::moveTo(across, {a * side, -b}), act::moveTo(up, {a * side, b}),
                           act::moveTo(across, {-a * side, b}), act::moveTo(up, {-a * side, -b})}));
}
