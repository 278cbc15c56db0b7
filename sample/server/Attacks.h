#pragma once
#include "sample/server/Server.h"

namespace sample {

// The city of another player. honour: what its attacker wins at most
void tellCity(Client& client, const std::string& user, int honour = 0);
// An opponent whom the player attacks: what the opponent's relics bring into the battle, and the city.
void tellOpponent(Client& client, const std::string& user, int honour = 0);
Json::Value withoutStores(Json::Value city);  // for attacks that rob nothing

}  // namespace sample
