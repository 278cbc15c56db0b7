#pragma once
#include "sample/server/Server.h"

namespace sample {

int priceOfGoblinsTime(int seconds);                // in credit: what they are at is over at once
bool findBuilder(Client& client, bool withCredit);  // for their tents, too; false: none is free, or can be freed

}  // namespace sample
