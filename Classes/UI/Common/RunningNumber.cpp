#include "Classes/UI/Common/RunningNumber.h"

#include "engine/Director.h"

void RunningNumber::Run(int from, Callbacks callbacks) {
    constexpr int Steps = 50;
    constexpr float Interval = 0.02f;
    if (!m_step) engine::Director::instance()->scheduler().schedule(this, {this, &RunningNumber::_tick}, Interval);
    m_callbacks = std::move(callbacks);
    m_shown = from;
    const int difference = m_callbacks.target() - from;
    m_step = difference / Steps;
    if (!m_step) m_step = difference > 0 ? 1 : -1;
}

void RunningNumber::Stop() {
    m_step = 0;
    engine::Director::instance()->scheduler().unschedule(this, {this, &RunningNumber::_tick});
}

void RunningNumber::_tick(float) {
    const int target = m_callbacks.target();
    if (m_shown == target) {
        Stop();
        if (m_callbacks.arrived) m_callbacks.arrived();
        return;
    }
    const i64 next = i64(m_shown) + m_step;
    m_shown = int(m_step > 0 ? std::min<i64>(next, target) : std::max<i64>(next, target));
    m_callbacks.show(m_shown);
}
