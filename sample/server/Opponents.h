// Cities that nobody plays, those of the campaign and of neighbours, made by the rules that hold for players' cities.
#pragma once
#include "sample/server/Server.h"

namespace sample {

struct Strength {
    int centre;      // the level of the city centre, which limits all others
    int heroes = 1;  // the heroes' level
    int fill = 50;   // percent of the walls and of the room in the barracks; a hero for each ten
};
// Buildings, heroes and troops as real players have them. The same numbers make the same city.
void found(Json::Value& player, const Strength& strength, u32 seed);

int battlePower(const Json::Value& player);
// What a feature has made of heroes and buildings counts by its tables' own numbers:
//   POWER(fates) { return levelOf(player["fates"])->GS; }
using PowerOf = int (*)(const Json::Value& player);
std::map<std::string, PowerOf>& powers();  // by name

int nobilityOf(int power);              // from 1
void tellPower(Client& client);         // only if the power has changed
Message powerOf(const Client& client);  // the power that the player was told last

// 0 for walls, traps and other buildings that don't count as damage.
int hitPoints(const Json::Value& building);
int levelOfHero(const Json::Value& hero);
int expOfLevel(int level);

}  // namespace sample

#define POWER(Name)                                                                          \
    static int power_##Name(const Json::Value& player);                                      \
    static const bool counts_##Name = sample::enlist(sample::powers(), #Name, power_##Name); \
    static int power_##Name(const Json::Value& player)
