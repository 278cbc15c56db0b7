#pragma once
#include "Classes/Logic/Tools/Single.h"

union MSG_RESP_INSTANCE_INFO;

// City Defence: how far the player has come against the monsters, and how many attempts are left.
class Player_Defence {
  public:
    static inline Single<Player_Defence> m_pThis;
    // The highest battle that was won; at least 1 once the server has told it.
    int GetProgress() const { return m_progress; }
    int GetAttempts() const { return m_attempts; }
    u32 GetTimeLeft() const { return u32(m_timeLeft); }  // seconds until all attempts are back
    void Server_RespInstanceInfo(const MSG_RESP_INSTANCE_INFO* message);
    void Update(float seconds) { m_timeLeft = std::max(m_timeLeft - seconds, 0.f); }
    void Clear() { *this = {}; }

  private:
    int m_progress = 0, m_attempts = 0;
    float m_timeLeft = 0;
};
