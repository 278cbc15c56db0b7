#pragma once
#include "battle/SceneBattleOperation.h"

// What an ordinary attack does by itself. Its real damage passes all that lessens the rest.
struct T_Blow {
    E_GameAttack_State state = Attack_Hit;
    i64 amount = 0, real = 0, godDemon = 0;
    bool heals = false;
    T_Blow(SceneBattleOperation& operation, CBaseObject* attacker, CBaseObject* target);
    void TellTalents(CBaseObject* attacker, CBaseObject* target) const;  // of a miss or a critical hit
};
