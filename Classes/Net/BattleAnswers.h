// Messages that tell who fights where, and begin the battle. Whoever adds one says beside its handler which launch it
// answers:
//   static const BattleAnswers s_stageBattle({Pending_Dungen}, {1801, 1804, 1805});
// What comes late, or unasked, then disturbs neither the battle that runs nor the one that the user waits for.
#pragma once
#include "Classes/Logic/Battle/Player_Attack.h"

class BattleAnswers {
  public:
    BattleAnswers(std::initializer_list<E_PendingBattle> launches, std::initializer_list<u32> messages);
    static bool IsLate(u32 message);
};
