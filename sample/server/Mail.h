#pragma once
#include "sample/server/Fights.h"

namespace sample {

// What happened to a player's city, for his mail. `result` is what the attacker is told.
void mailBattle(Client& attacker, const std::string& user, const Outcome& outcome, const Message& result);

}  // namespace sample
