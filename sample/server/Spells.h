#pragma once
#include "sample/server/Server.h"

namespace sample {

bool useSpell(Client& client, int spell);  // false: the player doesn't have the spell

}  // namespace sample
