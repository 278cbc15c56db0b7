#pragma once
#include "sample/server/Server.h"

namespace sample {

bool reviveAll(Client& client);  // the fallen heroes, for a battle; false: the player can't pay for them

}  // namespace sample
