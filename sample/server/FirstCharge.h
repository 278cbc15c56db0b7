#pragma once
#include "sample/server/Server.h"

namespace sample {

// What whoever has bought diamonds once has for good: Privilege1 builders more, Privilege2 percent less time.
int chargePrivilege(Client& client, const char* name);

}  // namespace sample
