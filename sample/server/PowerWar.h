#pragma once
#include "sample/server/Server.h"

namespace sample {

int sideInPowerWar(Server& server, const std::string& user);  // 1 or 2; 0: he has chosen none

}  // namespace sample
