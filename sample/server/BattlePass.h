#pragma once
#include "sample/server/Server.h"

namespace sample {

bool hasPaidPass(Client& client);
bool hasDiamondPass(Client& client);  // the pass's privilege: heroes come home from raids

// The gold track's privileges: privilege5 adds builders, privilege7 lowers the price of finishing a bounty.
int passPrivilege(Client& client, const char* name);

}  // namespace sample
