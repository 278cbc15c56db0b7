#pragma once
#include "sample/server/Server.h"
#include "sample/server/Table.h"

namespace sample {
Row nobilityOf(Client& client);  // the row of the player's rank
}
