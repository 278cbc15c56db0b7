#pragma once
#include "json/json.h"

// Five heroes who win the first battles of each mode.
inline void arm(Json::Value& player) {
    player["heroes"] = Json::Value(Json::arrayValue);
    for (int mark : {1, 4, 6, 7, 9}) {
        Json::Value& hero = player["heroes"].append(Json::objectValue);
        hero["id"] = player["heroes"].size();
        hero["base"] = 10 * mark + 7;
        hero["exp"] = 200'000;
    }
}
