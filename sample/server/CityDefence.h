// Battles on the walls of the player's own city: whether the city has held out, and the experience of its heroes.
//   startFight(client, "trial", level, Json::Value());
//   defendCity(client);
//   SHOWN(trial) { if (hasHeld(client, ms)) give(...); return true; }
#pragma once
#include "sample/server/Server.h"

namespace sample {

bool hasHeld(Client& client, u32& ms);  // ms: how long this attack took

std::vector<int> defenders(Client& client);  // heroes at their posts; without any, those at home
void shareLesson(Client& client, const std::vector<int>& heroes, int exp);  // shares the experience among the heroes

}  // namespace sample
