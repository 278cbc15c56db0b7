/*
 * Stretches an inner node, made from the effect that the description names, to a target. _Play
 * adds it as a child, MoveTo turns and scales this node around it, and at the end of the action
 * the inner node is removed before the listener is told.
 */
#include "map/StretchingNode2.h"

#include "engine/Action.h"
#include "map/DirectionNode.h"
#include "map/NodeManager.h"

namespace act = engine::act;

void StretchingNode2::_Play(int status, float, bool, float) {
    if (status == statusId) return;
    stop();
    const auto* stretch = nodeInfo ? nodeInfo->kind<StretchInfo>(status) : nullptr;
    m_inner = stretch ? NodeManager::GetInstance()->GetNode(stretch->effectId, 1) : nullptr;
    if (!m_inner) return;
    statusId = status;
    m_inner->PlayWithoutMap();
    m_inner->Play(status);
    addChild(m_inner);
}

void StretchingNode2::stop() {
    if (m_inner) {
        m_inner->stop();
        removeChild(std::exchange(m_inner, nullptr));
    }
    statusId = -1;
}

float StretchingNode2::MoveTo(float speedFactor, float x, float y) {
    const auto* stretch = nodeInfo ? nodeInfo->kind<StretchInfo>(statusId) : nullptr;
    if (!stretch || stretch->defaultLen <= 0 || stretch->speed == 0) {
        stop();
        return 0;
    }
    TurnTowards(this, x, y);
    const float pace = std::abs(stretch->speed) * (speedFactor > 0 ? speedFactor : 1);
    const float way = std::hypot(std::trunc(x - getPositionX()), std::trunc(y - getPositionY()));
    const float full = way / stretch->defaultLen;
    const bool isThereAtOnce = stretch->speed < 0;  // below 0 the speed is a time
    // With defaultLen 100 a way of 400 is a scale of 4. At speed 200 it is reached in 2 seconds;
    // at speed -2 it is there at once and stays 2 seconds, or 1 with factor 2.
    const float seconds = isThereAtOnce ? -stretch->speed / (speedFactor > 0 ? speedFactor : 1) : way / pace;
    setScaleY(isThereAtOnce ? full : 0);
    runAction(act::sequence({isThereAtOnce ? act::delay(seconds) : act::scaleTo(seconds, 1, full),
                             act::call([this] { MoveEndCallback(); })}));
    return seconds;
}

void StretchingNode2::MoveEndCallback() {
    // The listener told below may remove this node while the method still runs.
    const engine::Busy keep(this);
    stop();
    _tellMoveEnd();
}
