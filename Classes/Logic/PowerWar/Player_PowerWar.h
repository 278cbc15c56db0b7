#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

enum E_PowerWarStage : int { PowerWar_None = 0, PowerWar_Enrolling = 1, PowerWar_Running = 2, PowerWar_Over = 3 };

// The war of two camps of alliances.
class Player_PowerWar {
  public:
    static inline Single<Player_PowerWar> m_pThis;
    static bool CheckEntry();  // says why he can't enter it
    int GetStage() { return Unbuilt("Player_PowerWar::GetStage"); }
    int GetCamp() { return Unbuilt("Player_PowerWar::GetCamp"); }        // 0: the user has none
    u32 GetEndTime() { return Unbuilt("Player_PowerWar::GetEndTime"); }  // of the stage, by the server's clock
};
