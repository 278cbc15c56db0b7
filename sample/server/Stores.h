#pragma once
#include "sample/server/Server.h"

namespace sample {

int capacity(const Json::Value& building);  // of money or crystal
int storage(Client& client, bool isMoney);  // of all stores together
int room(Client& client, bool isMoney);     // what is left of it

}  // namespace sample
