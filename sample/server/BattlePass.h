#pragma once
#include "sample/server/Server.h"

namespace sample {

bool hasPaidPass(Client& client);
bool hasDiamondPass(Client& client);  // heroes come home from raids then

// What the gold track brings besides: privilege5 builders more, privilege7 the price of finishing a bounty.
int passPrivilege(Client& client, const char* name);

}  // namespace sample
