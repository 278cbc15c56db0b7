#pragma once
#include "sample/server/Server.h"

namespace sample {

int plundersToday(Client& client);  // number of cities that the player has robbed today

}  // namespace sample
