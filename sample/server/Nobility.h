#pragma once
#include "sample/server/Server.h"
#include "sample/server/Table.h"

namespace sample {
Row nobilityOf(Client& client);  // his rank's row
}
