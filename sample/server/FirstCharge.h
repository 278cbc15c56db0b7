#pragma once
#include "sample/server/Server.h"

namespace sample {

// Privileges of players who have bought diamonds once: Privilege1 builders more, Privilege2 percent less time.
int chargePrivilege(Client& client, const char* name);

}  // namespace sample
