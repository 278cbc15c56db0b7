#pragma once
#include "engine/Std.h"

// Tells a screen when its event is over. An event without a countdown has no end.
class EventEnd {
  public:
    void Reset() { m_counts = false; }
    bool HasCome(u32 secondsLeft) {
        m_counts = m_counts || secondsLeft;
        return m_counts && !secondsLeft;
    }

  private:
    bool m_counts = false;
};
