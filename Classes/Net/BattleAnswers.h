// Messages that begin a battle. Each is entered beside its handler, with the launches that it answers:
//   static const BattleAnswers s_stageBattle({Pending_Dungen}, {1801, 1804, 1805});
// A late or unasked message then disturbs neither the running battle nor the one that the player waits for.
#pragma once
#include "Classes/Logic/Battle/Player_Attack.h"

class BattleAnswers {
  public:
    BattleAnswers(std::initializer_list<E_PendingBattle> launches, std::initializer_list<u32> messages);
    static bool IsLate(u32 message);
};
