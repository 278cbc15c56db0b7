#pragma once
#include "sample/server/Server.h"

namespace sample {

void arrangeFire(Client& client,
                 const std::map<int, std::pair<int, int>>& places);  // of the player's defence, by building

}  // namespace sample
