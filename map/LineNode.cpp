/*
 * Lays segment nodes end to end towards a target and tells the end of the move when their time is
 * up. MoveTo builds the line and starts the countdown that update carries on.
 */
#include "map/LineNode.h"

#include "map/DirectionNode.h"
#include "map/NodeManager.h"

LineNode::LineNode() {
    moveType = 1;
    playState = std::make_unique<FramePlayState>();
    playState->updatesChildren = true;
}

float LineNode::MoveTo(float speedFactor, float x, float y) {
    const auto* line = nodeInfo ? nodeInfo->kind<LineInfo>(statusId) : nullptr;
    if (!line || line->interval < 1) statusId = -1;
    if (statusId == -1) return 0;
    TurnTowards(this, x, y);
    const float way = getPosition().distance({std::trunc(x), std::trunc(y)}) * NodeScale::inverse;
    const float length = line->fixedLength > 0 ? line->fixedLength : way;
    for (int at = 0; at < length; at += line->interval) {
        INode* segment = NodeManager::GetInstance()->GetNode(line->actionId, 1);
        if (!segment) break;
        const float beyond = at + line->interval - length;
        segment->setScale(1);
        // The last segment is shortened to fit: a length of 100 with an interval of 40 puts
        // segments at 0, 40 and 80, and the third is scaled to 0.5.
        if (beyond > 0) segment->setScaleY(1 - beyond / line->interval);
        segment->setPosition(0, at);
        segment->Play(statusId);
        addChild(segment);
        m_segments.push_back(segment);
    }
    // A speed factor of 2 halves the time.
    m_lifeLeft = line->duration / (speedFactor > 0 ? speedFactor : 1);
    scheduleUpdate();
    return 0;
}

void LineNode::update(float dt) {
    if ((m_lifeLeft -= dt) > 0) return;
    const engine::Busy keep(this);
    unscheduleUpdate();
    _tellMoveEnd();
}
