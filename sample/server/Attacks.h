#pragma once
#include "sample/server/Server.h"

namespace sample {

// What the attacker of a city can win: percent of its stores, and honour at most.
struct Spoils {
    int stores = 0, honour = 0;
};
void tellCity(Client& client, const std::string& user, Spoils spoils = {});  // the city of another player
// An opponent whom the player attacks: what the opponent's relics bring into the battle, and the city.
void tellOpponent(Client& client, const std::string& user, Spoils spoils = {});
Json::Value withoutStores(Json::Value city);                                            // for attacks that rob nothing
void attackForGlory(Client& client, const std::string& mode, const std::string& user);  // such an attack

}  // namespace sample
