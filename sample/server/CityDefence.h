// Battles on the walls of the player's own city: whether he has held out, and who learns from it.
//   startFight(client, "trial", level, Json::Value());
//   defendCity(client);
//   SHOWN(trial) { if (hasHeld(client, ms)) give(...); }
#pragma once
#include "sample/server/Server.h"

namespace sample {

bool hasHeld(Client& client, u32& ms);  // ms: how long this attack took

std::vector<int> defenders(Client& client);  // those at their posts, or whoever is at home
void shareLesson(Client& client, const std::vector<int>& heroes, int exp);  // what there is to learn

}  // namespace sample
