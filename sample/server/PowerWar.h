#pragma once
#include "sample/server/Server.h"

namespace sample {

int sideInPowerWar(Server& server, const std::string& user);  // 1 or 2; 0: the user has chosen no side

}  // namespace sample
