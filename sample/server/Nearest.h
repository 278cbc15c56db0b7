#pragma once
#include "sample/server/Server.h"

namespace sample {

// The neighbour whose strength is nearest to the player's, among those for whom the test is true; "": none.
std::string nearestNeighbour(Server& server, const std::string& user,
                             const std::function<bool(const std::string& neighbour)>& suits);

}  // namespace sample
