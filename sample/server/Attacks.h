#pragma once
#include "sample/server/Server.h"

namespace sample {

void tellCity(Client& client, const std::string& user);  // another player's, whom he visits or attacks

}  // namespace sample
