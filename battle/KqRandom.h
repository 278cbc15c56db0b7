#pragma once
#include "engine/Std.h"

// The random numbers of battles and of all else that must come out the same on every device.
class KqRandom {
  public:
    void randomize(u32 seed) { m_state = seed; }
    u32 state() const { return m_state; }
    int randGet(int n) { return int(next() & 0x7fff) % std::max(n, 1); }  // from 0 to n - 1

  protected:
    u32 next() {  // 16 random bits
        m_state = m_state * 214013 + 2531011;
        return m_state >> 16;
    }

  private:
    u32 m_state = 0;
};
