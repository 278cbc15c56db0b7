#pragma once
#include "sample/server/Server.h"

namespace sample {

bool teachHero(Client& client, int id, int exp);  // false: he isn't the player's
int heroPlaces(Client& client);                   // that are free
const Json::Value& addHero(Client& client, int base);
void writeHero(Client& client, Message& message, size_t at, const Json::Value& hero);  // as all answers have them

}  // namespace sample
