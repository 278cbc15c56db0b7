#pragma once
#include "sample/server/Server.h"

namespace sample {

std::vector<std::string> neighbours(Server& server);  // ids, the weakest first
bool isNeighbour(Server& server, const std::string& user);

}  // namespace sample
