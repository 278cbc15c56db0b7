#pragma once
#include "sample/server/Server.h"

namespace sample {

bool teachHero(Client& client, int id, int exp);  // false: he isn't the player's

}  // namespace sample
