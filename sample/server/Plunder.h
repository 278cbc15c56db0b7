#pragma once
#include "sample/server/Server.h"

namespace sample {

int plundersToday(Client& client);  // cities that were robbed

}  // namespace sample
