/*
 * Holds a shot back while a charging effect plays on it, then lets the base class fly it. MoveTo
 * stores the goal and starts the countdown, and update counts down and starts the flight. A stop
 * or another MoveTo cancels a charge that is under way.
 */
#include "map/DelayFlyerNode.h"

#include "map/EffectPlayer2.h"

DelayFlyerNode::~DelayFlyerNode() { _stopCharge(); }

void DelayFlyerNode::_stopCharge() {
    m_chargeLeft = 0;
    unscheduleUpdate();
    EffectPlayer2::GetInstance()->Stop(this);
}

void DelayFlyerNode::stop() {
    FlyerNode::stop();
    _stopCharge();
}

float DelayFlyerNode::MoveTo(float speedFactor, float x, float y) {
    constexpr float Told = 1;
    if (m_chargeLeft > 0) _stopCharge();
    const auto* charge = nodeInfo ? nodeInfo->kind<DelayEffectInfo>(statusId) : nullptr;
    if (!charge || charge->delay2 <= 0) return FlyerNode::MoveTo(speedFactor, x, y);
    m_goal = {x, y};
    m_chargeLeft = charge->delay2;
    EffectPlayer2::GetInstance()->Play(this, charge->effectId, 0);
    scheduleUpdate();
    // The flight starts only after the charge, so its own result can't be returned here.
    return Told;
}

void DelayFlyerNode::update(float dt) {
    if (m_chargeLeft <= 0 || (m_chargeLeft -= dt) > 0) return;
    _stopCharge();
    FlyerNode::MoveTo(1, m_goal.x, m_goal.y);
}
