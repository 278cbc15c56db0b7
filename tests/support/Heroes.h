#pragma once
#include "json/json.h"

// Adds a hero to a player's data at the server.
inline Json::Value& addHero(Json::Value& player, int base, int exp) {
    Json::Value& hero = player["heroes"].append(Json::objectValue);
    hero["id"] = player["heroes"].size();
    hero["base"] = base;
    hero["exp"] = exp;
    return hero;
}

// Gives the player one hero of each mark and no others. These heroes win the first battles of each mode.
inline void arm(Json::Value& player, std::initializer_list<int> marks = {1, 4, 6, 7, 9}, int exp = 200'000) {
    player["heroes"] = Json::Value(Json::arrayValue);
    for (int mark : marks) addHero(player, 10 * mark + 7, exp);
}
