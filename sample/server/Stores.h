#pragma once
#include "sample/server/Server.h"

namespace sample {

int capacity(const Json::Value& building);  // of money or crystal
int room(Client& client, bool isMoney);     // room that is left in all stores

}  // namespace sample
