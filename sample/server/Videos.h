#pragma once
#include "sample/server/Server.h"

namespace sample {

// The number of the battle that the player begins. Clients name its video by nothing else, so all modes share one row.
int newVideo(Client& client);

}  // namespace sample
