#pragma once
#include "sample/server/Server.h"

namespace sample {

void tellShopTimes(Client& client, Message& role);  // until their limits begin anew

}  // namespace sample
