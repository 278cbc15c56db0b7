#pragma once
#include <json/json.h>

namespace referee {

// {state, map, seed, attackers: {owner, heroes, health, spells, bonus}, defenders} in;
// {won, frames, attackers: {hero: [left, most]}, defenders} out
Json::Value duel(const Json::Value& question);

}  // namespace referee
