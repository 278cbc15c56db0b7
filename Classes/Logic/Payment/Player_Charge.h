#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

// Purchases at the store for which the player hasn't been thanked yet.
class Player_Charge {
  public:
    static inline Single<Player_Charge> m_pThis;
    void Add(int amount, int bonus);
    bool Announce();  // shows the first purchase; false: there is none

  private:
    std::vector<int> m_amounts;
    int m_bonus = 0;
};
