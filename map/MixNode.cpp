/*
 * Makes several nodes act as one by passing each call on to the parts in m_parts. addChild decides
 * which children are parts and listens for the end of their play; _partEnded gathers these ends
 * into a single one for the owner. The common box in m_bounds is measured at each play, or on
 * demand by the functions that need it, and serves for touches and the tip point.
 */
#include "map/MixNode.h"

#include "map/NodePointMgr.h"
#include "map/NodeScale.h"

using engine::Point;

enum E_PartType : i8 { Part_Frames = 0, Part_Still = 1, Part_Turning = 16, Part_Effect = 19, Part_Script = 30 };
static constexpr int HangsOnly = -99;  // the tag of a child that isn't a part

// A part that the catalogue lacks shows nothing, and its play never ends.
static int typeOf(const INode* part) { return part->GetNodeInfo() ? int(part->GetNodeInfo()->type) : int(Part_Still); }
static bool isStill(const INode* part) { return typeOf(part) == Part_Still; }
static bool playsFrames(int type) {
    return type == Part_Frames || type == Part_Turning || type == Part_Effect || type == Part_Script;
}

// ---- parts

void MixNode::addChild(engine::Node* child) {
    auto* part = dynamic_cast<INode*>(child);
    if (!part || part->getTag() == HangsOnly) return INode::addChild(child);
    // While the node has no play state, the first part that plays frames gives it one and passes
    // on its own moveType.
    if (!playState && playsFrames(typeOf(part))) {
        playState = std::make_unique<FramePlayState>();
        playState->updatesChildren = true;
        if (part->moveType) moveType = part->moveType;
    }
    // Types 4 and 5 win over the type taken above, whichever part brings them; of several such
    // parts the last one added counts.
    if (part->moveType == 4 || part->moveType == 5) moveType = part->moveType;
    part->SetPlayStopEvent({this, &MixNode::_partEnded});
    // The index in m_parts is the order of drawing as well, so a later part covers an earlier one.
    const int place = static_cast<int>(m_parts.size());
    INode::addChild(part, place, place);
    m_parts.push_back(part);
}

void MixNode::removeChild(engine::Node* child, bool cleanup) {
    // For a child that only hangs on the node this finds nothing, and just the base class acts.
    std::erase(m_parts, child);
    INode::removeChild(child, cleanup);
}

// ---- playing

void MixNode::_Play(int status, float duration, bool loop, float speedUp) {
    statusId = m_parts.empty() ? -1 : status;
    m_ended = 0;
    const bool isPlain = loop && duration == 0;  // each part decides whether it loops
    for (INode* part : m_parts) isPlain ? part->Play(status) : part->Play(status, duration, loop, speedUp);
    _measure();
}

bool MixNode::_partEnded(INode*) {
    // Still parts don't count, as they have no end to wait for. With one still part and two that
    // play frames, the first end is swallowed here and the second one is told.
    if (++m_ended < std::ranges::count_if(m_parts, std::not_fn(isStill))) return true;
    m_ended = 0;
    // The status is reset before the call, so a listener already sees the node as idle and may
    // start a new play.
    statusId = -1;
    return m_playStop ? m_playStop(this) : true;
}

void MixNode::PlayAndStop(int status, int stopFrame, bool loop) {
    for (INode* part : m_parts) isStill(part) ? part->Play(status) : part->PlayAndStop(status, stopFrame, loop);
}

void MixNode::stop() {
    for (INode* part : m_parts) part->stop();
}

void MixNode::stopAt(int frame) {
    for (INode* part : m_parts) part->stopAt(frame);
}

void MixNode::ResumeActions() {
    for (INode* part : m_parts) part->ResumeActions();
}

void MixNode::RunFlashing() {
    for (INode* part : m_parts) part->RunFlashing();
}

void MixNode::StopFlashing() {
    for (INode* part : m_parts) part->StopFlashing();
}

// Some parts have one event for both their arrival and the end of their play: only the event that was set last is told.
void MixNode::SetMoveEndEvent(Event event) {
    m_moveEnd = event;
    // This reaches the parts present now, and m_moveEnd is called for each part that arrives, not
    // once for the whole node.
    for (INode* part : m_parts) part->SetMoveEndEvent({this, &MixNode::_partArrived});
}

float MixNode::MoveTo(float speedFactor, float x, float y) {
    statusId = 0;
    // All parts get the same shift and so keep their arrangement: if the node stands at (10, 10)
    // and goes to (30, 10), a part at (5, 0) goes to (25, 0). The node's own position isn't
    // changed here.
    const Point way = Point(x, y) - getPosition();
    for (INode* part : m_parts) {
        const Point to = part->getPosition() + way;
        part->MoveTo(speedFactor, to.x, to.y);
    }
    return 0;
}

// ---- place on the screen

void MixNode::_measure() {
    constexpr i16 NotMeasured = -1;
    for (const INode* part : m_parts) {
        const NodeInfo* info = part->GetNodeInfo();
        if (info && !info->ruins && info->ruinsY == NotMeasured) continue;
        // Halves are cut to whole numbers: a part 45 wide reaches 22 to each side of its position.
        const float halfWidth = std::trunc(part->getContentSize().width / 2);
        const float halfHeight = std::trunc(part->getContentSize().height / 2);
        m_bounds.left = std::min(m_bounds.left, std::trunc(part->getPositionX() - halfWidth));
        m_bounds.right = std::max(m_bounds.right, std::trunc(part->getPositionX() + halfWidth));
        m_bounds.bottom = std::min(m_bounds.bottom, std::trunc(part->getPositionY() - halfHeight));
        m_bounds.top = std::max(m_bounds.top, std::trunc(part->getPositionY() + halfHeight));
    }
    // The box stays empty, with left greater than right, until some part has been measured; the
    // content size is left alone until then.
    if (!m_bounds.isEmpty()) setContentSize({m_bounds.right - m_bounds.left, m_bounds.top - m_bounds.bottom});
}

bool MixNode::NodeTouched(Point point) {
    if (m_bounds.isEmpty()) _measure();
    const float x = point.x - getPositionX(), y = point.y - getPositionY();
    // The box is in unscaled units around the node's position. With a scale of 0.5 and a left edge
    // of -20, touches count from -10 on.
    return x > getScaleX() * m_bounds.left && x < getScaleX() * m_bounds.right && y > getScaleY() * m_bounds.bottom &&
           y < getScaleY() * m_bounds.top;
}

Point MixNode::GetTipPoint() {
    if (m_bounds.isEmpty()) _measure();
    const Point adjusted = nodeInfo ? NodePointMgr::GetInstance()->GetTipPoint(nodeInfo->nodeId) : Point();
    const float offset = nodeInfo ? nodeInfo->offsetX * NodeScale::inverse : 0;
    return {adjusted.x - offset, adjusted.y + m_bounds.top};
}

bool MixNode::GetAttackPoint(int& x, int& y) {
    if (!nodeInfo) return false;
    const auto& points = nodeInfo->attackPoints;
    auto point = points.end();
    for (const INode* part : m_parts) {
        // The first part with a positive direction that has an attack point decides. A direction
        // without a point leaves the search open for the next part; after that the point for
        // direction 0 is tried. On failure x and y stay untouched.
        if (i8(part->direction) <= 0 || point != points.end()) continue;
        point = points.find(i8(part->direction));
    }
    if (point == points.end()) point = points.find(0);
    if (point == points.end()) return false;
    x = point->second.x;
    y = point->second.y;
    return true;
}
