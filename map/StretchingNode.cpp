/*
 * Shows a picture that turns to a target and grows until it reaches it. _Play has to come before
 * MoveTo, which takes the height and the speed from the current status. When the growing ends, its
 * action calls MoveEndCallback, which tells the listener.
 */
#include "map/StretchingNode.h"

#include "map/ActionManager.h"
#include "map/DirectionNode.h"

namespace act = engine::act;

StretchingNode::StretchingNode() : m_sprite(engine::Sprite::create()) {
    moveType = 1;
    addChild(m_sprite);
}

void StretchingNode::_Play(int id, float, bool, float) {
    NodeStatus* status = nodeInfo && id != statusId ? nodeInfo->status(id) : nullptr;
    if (!status) return;
    statusId = id;
    if (!playState) playState = std::make_unique<FramePlayState>();
    playState->status = status;
    playState->elapsed = 0;
    playState->frame = u8(status->begFrameIndex);
    playState->step = 1;
    playState->framesLeft = playState->framesToLast = -1;
    playState->frameDelay = status->motion.delay;
    Kq_SAME_NAME::ActionManager::GetInstance()->ShowCurFrame(nodeInfo, m_sprite, status, playState->frame, 0);
}

float StretchingNode::MoveTo(float speedFactor, float x, float y) {
    const NodeStatus* status = nodeInfo ? nodeInfo->status(statusId) : nullptr;
    const float height = status && status->frameSize ? status->frameSize->height : 0;
    const float speed = status ? status->motion.speed * (speedFactor > 0 ? speedFactor : 1) : 0;
    // Both are divisors below. With -1 the next Play of the same id isn't taken for a repeat.
    if (height <= 0 || speed <= 0) statusId = -1;
    if (statusId == -1) return 0;
    TurnTowards(this, x, y);
    const float way = std::hypot(std::trunc(x - getPositionX()), std::trunc(y - getPositionY())), seconds = way / speed;
    setScaleY(0);
    // A picture 100 high with speed 150 and a way of 300 grows to 3 times its height in 2 seconds.
    runAction(act::sequence({act::scaleTo(seconds, 1, way / height), act::call([this] { MoveEndCallback(); })}));
    return seconds;
}
