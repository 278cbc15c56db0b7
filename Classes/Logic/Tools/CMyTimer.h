#pragma once
#include <algorithm>

// Counts down seconds; at 0 or less it has elapsed.
class CMyTimer {
  public:
    explicit CMyTimer(float interval = 0) : m_interval(interval) {}
    void Startup(float time) { m_interval = m_remaining = time; }
    void Clear() { Startup(0); }
    void IncInterval(float step, float maximum) {
        m_interval = std::min(m_interval + step, maximum);
        m_remaining = std::min(m_remaining + step, maximum);
    }
    void DecInterval(float step, float minimum) {
        m_interval = std::max(m_interval - step, minimum);
        m_remaining = std::max(m_remaining - step, minimum);
    }
    float GetRemain() { return m_remaining = std::max(m_remaining, 0.0f); }

    bool IsTimeOut(float elapsed) { return (m_remaining -= elapsed) <= 0; }
    // A repeating tick: starts the next interval by itself.
    bool ToNextTime(float elapsed) {
        if (!IsTimeOut(elapsed)) return false;
        m_remaining = m_interval;
        return true;
    }
    // Reports the end once.
    bool TimeOver(float elapsed) {
        if (m_remaining <= 0 || !IsTimeOut(elapsed)) return false;
        Clear();
        return true;
    }

  private:
    float m_interval, m_remaining = 0;
};
