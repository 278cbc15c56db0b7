#pragma once
#include "battle/SceneBattleOperation.h"

// An ordinary attack without spells. `realDamage` isn't lessened by any defence.
struct T_Blow {
    E_GameAttack_State state = Attack_Hit;
    i64 amount = 0, real = 0, godDemon = 0;
    bool heals = false;
    T_Blow(SceneBattleOperation& operation, CBaseObject* attacker, CBaseObject* target);
    void TellTalents(CBaseObject* attacker, CBaseObject* target) const;  // tells talents about a miss or a critical hit
};
