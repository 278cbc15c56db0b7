// Events that take turns under one number: "Turns" in their row says how many there are.
#pragma once
#include "sample/server/Server.h"

namespace sample {
int turnOfActivity(const Server& server, int id);  // from 1; 0: it has no turns
}
