#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"

// What the user has achieved.
class Player_Achievements {
  public:
    static inline Single<Player_Achievements> m_pThis;
    int GetAchievementsGainNum() {
        return Unbuilt("Player_Achievements::GetAchievementsGainNum");
    }  // rewards that wait
};
