#pragma once
#include <json/json.h>

namespace referee {

// {state, map, seed, attackers: {owner, heroes, health, spells, bonus}, defenders} in;
// {won, frames, attackers: {hero: [left, most]}, defenders} out
Json::Value duel(const Json::Value& question);

// An attack on a city or a dungeon. The game is told by messages who attacks whom, as the client is; what the player
// did comes in the client's batches. One fight a process.
void hear(std::string messages, i64 user);  // user: these tell him of himself; 0: of his opponent
void replay(const std::string& batch);
// {buildings: [fallen], robbed: {building: amount}, heroes: [fallen], soldiers: {kind: fallen}, beatenHeroes,
//  beatenSoldiers, agrees: the client has seen the same}
Json::Value result();

std::string bytesOf(const std::string& hex);

}  // namespace referee
