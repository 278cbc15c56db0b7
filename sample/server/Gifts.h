#pragma once
#include "sample/server/Server.h"

namespace sample {

void subscribe(Client& client, int days);  // the store says that the player has paid for these days
void creditPackBought(Client& client);

}  // namespace sample
