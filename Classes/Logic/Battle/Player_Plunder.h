#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

union MSG_RESP_PLUNDER_REWARD;

// How often the player has robbed others today, and which gifts for it were claimed.
class Player_Plunder {
  public:
    static inline Single<Player_Plunder> m_pThis;
    void SetProgress(int times, u8 taken);  // taken: a bit for each gift
    void SetTimes(int times) { SetProgress(times, m_taken); }
    void RefreshDailyData() { SetProgress(0, 0); }
    int GetTimes() const { return m_times; }
    bool HasTaken(size_t gift) const { return m_taken >> gift & 1; }

    void Server_RequestGetPlunderReward(int gift);  // gift: counts from 1
    void Server_RespPlunderReward(MSG_RESP_PLUNDER_REWARD* message);

  private:
    int m_times = 0;
    u8 m_taken = 0;
};
