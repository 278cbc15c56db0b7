/*
 * Moves a shown number towards its target in steps on a timer while an icon beats beside it. Run
 * sets the step, and _tick shows each value until the target is reached and Stop ends it.
 */
#include "Classes/UI/Common/RunningNumber.h"

#include "engine/Action.h"
#include "engine/Director.h"

namespace act = engine::act;

void RunningNumber::Run(int from, Callbacks callbacks) {
    constexpr int Steps = 50;
    constexpr float Interval = 0.02f;
    // A number that still runs keeps its timer; m_step tells whether there is one.
    if (!m_step) engine::Director::instance()->scheduler().schedule(this, {this, &RunningNumber::_tick}, Interval);
    // Calms the old icon before its callbacks are replaced, then the new one.
    _rest();
    m_callbacks = std::move(callbacks);
    _rest();
    if (m_callbacks.icon) {
        engine::IntervalAction* grow = act::scaleBy(m_callbacks.grows, m_callbacks.beat);
        m_callbacks.icon->runAction(act::forever(act::sequence({grow, grow->reverse()})));
    }
    m_shown = from;
    const int difference = m_callbacks.target() - from;
    // A rise of 120 takes steps of 2, or of 3 if rounded up.
    m_step = (difference + (m_callbacks.roundsUp ? Steps - 1 : 0)) / Steps;
    // Differences below 50 can give 0, which would mean standing still.
    if (!m_step) m_step = difference > 0 ? 1 : -1;
}

void RunningNumber::_rest() {
    if (!m_callbacks.icon) return;
    m_callbacks.icon->stopAllActions();
    m_callbacks.icon->setScale(1);
    m_callbacks.icon->setOpacity(255);
}

void RunningNumber::Stop() {
    m_step = 0;
    _rest();
    engine::Director::instance()->scheduler().unschedule(this, {this, &RunningNumber::_tick});
}

void RunningNumber::_tick(float) {
    const int target = m_callbacks.target();
    if (m_shown == target) return Stop();
    const i64 next = i64(m_shown) + m_step;
    // Never passes the target, even if that moves: at 50 with step 2 and a target now 30, the
    // number goes straight to 30.
    m_shown = int(m_step > 0 ? std::min<i64>(next, target) : std::max<i64>(next, target));
    m_callbacks.show(m_shown);
}
