#pragma once
#include "sample/server/Server.h"

namespace sample {

void arrangeFire(Client& client, const std::map<int, std::pair<int, int>>& places);  // of his defence, by building

}  // namespace sample
