// The coins that several events take: one purse for all of them, and a new one each week.
#pragma once
#include "sample/server/Server.h"

namespace sample {

int eventCoins(Client& client);
bool payEventCoins(Client& client, int price);  // an event's answers say what is left
void tellEventCoins(Client& client);

}  // namespace sample
