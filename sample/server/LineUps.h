#pragma once
#include "sample/server/Server.h"

namespace sample {

std::vector<int> sentLineUp(Client& client, int state);  // whom he announced last for that kind of battle

}  // namespace sample
