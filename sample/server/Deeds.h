#pragma once
#include "sample/server/Server.h"

namespace sample {

std::string& lastDeeds(Client& client);  // each hero's deeds in the player's last fight, as message 1084 has them

}  // namespace sample
