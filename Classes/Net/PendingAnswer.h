#pragma once
#include "engine/Std.h"

u32 nextSequence();

// True until the server's answer, which sets it to false, or until that is lost: with the line, or at the next login.
// It is set before the request is sent, so that it knows whether a line that is taken up again still has to bring it:
//   PendingAnswer m_isWaiting;
//   if (!std::exchange(m_isWaiting, true)) RequestHolidayGiftGet(m_holiday);
class PendingAnswer {
  public:
    PendingAnswer() = default;
    PendingAnswer(bool isPending)
        : m_session(isPending ? s_session : None), m_request(isPending ? nextSequence() : 0) {}
    PendingAnswer& operator=(bool isPending) {  // a request that is out already keeps its number
        if (!isPending || !*this) *this = PendingAnswer(isPending);
        return *this;
    }
    operator bool() const { return m_session == s_session && m_request > s_received; }
    static void BeginSession() { ++s_session, s_received = 0; }
    static void Resume(u32 received) { s_received = received; }  // later requests are sent once more

  private:
    static constexpr u32 None = 0;
    static inline u32 s_session = 1, s_received = 0;
    u32 m_session = None, m_request = 0;
};
