#pragma once
#include "sample/server/Server.h"

namespace sample {

void tellCity(Client& client, const std::string& user);  // the city of another player
// An opponent whom the player attacks: what the opponent's relics bring into the battle, and the city.
void tellOpponent(Client& client, const std::string& user);
Json::Value withoutStores(Json::Value city);  // for attacks that rob nothing

}  // namespace sample
