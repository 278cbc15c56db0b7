// Battles on the walls of the player's own city: who is said to have come, and whether he has held out.
//   fight["foes"] = heroes, fight["attackers"] = {soldier: count}; beginAssault(client);
//   SHOWN(trial) { if (hasHeld(client, ms)) give(...); }
#pragma once
#include "sample/server/Server.h"

namespace sample {

void beginAssault(Client& client);  // nobody has fallen yet
Json::Value foe(int id, int base, int level);
bool hasHeld(Client& client, u32& ms);  // ms: of all battles so far; then of this one

std::vector<int> defenders(Client& client);  // those at their posts, or whoever is at home
void shareLesson(Client& client, const std::vector<int>& heroes, int exp);  // what there is to learn

}  // namespace sample
