#pragma once
#include "sample/server/Server.h"

namespace sample {

bool useSpell(Client& client, int spell);  // false: he has none

}  // namespace sample
