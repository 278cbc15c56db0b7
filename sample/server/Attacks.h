#pragma once
#include "sample/server/Server.h"

namespace sample {

void tellCity(Client& client, const std::string& user);  // another player's
// Whom he attacks: what his relics bring into the battle, and his city.
void tellOpponent(Client& client, const std::string& user);

}  // namespace sample
