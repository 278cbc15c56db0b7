#pragma once
#include "sample/server/Server.h"

namespace sample {

bool reviveAll(Client& client);  // revives fallen heroes for a battle; false: the player can't pay

}  // namespace sample
