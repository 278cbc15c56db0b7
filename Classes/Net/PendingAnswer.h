#pragma once
#include "engine/Std.h"

// True until the server's answer, which sets it to false. A silent line that is taken up again does so, too, because
// the answer may be lost:
//   PendingAnswer m_isWaiting;
//   if (!std::exchange(m_isWaiting, true)) RequestHolidayGiftGet(m_holiday);
class PendingAnswer {
  public:
    PendingAnswer() = default;
    PendingAnswer(bool isPending) : m_line(isPending ? s_line : None) {}
    operator bool() const { return m_line == s_line; }
    static void Resume() { ++s_line; }

  private:
    static constexpr u32 None = 0;
    static inline u32 s_line = 1;  // grows with each line that is taken up
    u32 m_line = None;
};
