#pragma once
#include "sample/server/Server.h"

namespace sample {

// Tells operators of levels in the saved world that their tables have no rows for, as after one was shortened. They
// stay as they are: a table with a mistake has no rows at all, and would take all levels.
void tellLostLevels(const Server& server);

}  // namespace sample
