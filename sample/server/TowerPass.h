// The pass of the newer tower defence, which shares its requests with the season pass.
#pragma once
#include "sample/server/Server.h"

namespace sample {

void buyTowerPass(Client& client);
void buyTowerPassLevels(Client& client, int levels);
void claimTowerPassLevels(Client& client);
void claimTowerPassTask(Client& client, int task);

}  // namespace sample
