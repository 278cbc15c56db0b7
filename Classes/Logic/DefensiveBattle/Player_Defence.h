#pragma once
#include "Classes/Logic/Tools/Single.h"

union MSG_RESP_INSTANCE_INFO;

// How far the user has come in defending his city against monsters, and how often he may go on.
class Player_Defence {
  public:
    static inline Single<Player_Defence> m_pThis;
    int GetProgress() const { return m_progress; }  // the highest battle that was won; at least 1 once it is known
    int GetAttempts() const { return m_attempts; }
    u32 GetTimeLeft() const { return u32(m_timeLeft); }  // seconds until all attempts are back
    void Server_RespInstanceInfo(const MSG_RESP_INSTANCE_INFO* message);
    void Update(float seconds) { m_timeLeft = std::max(m_timeLeft - seconds, 0.f); }
    void Clear() { *this = {}; }

  private:
    int m_progress = 0, m_attempts = 0;
    float m_timeLeft = 0;
};
