#pragma once
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "sample/server/Server.h"
#include "sample/server/Table.h"

namespace sample {
Row nobilityOf(Client& client);  // the row of the player's rank
// The values of the talents that a player has, by type. Of each type only the last one counts.
std::map<int, int> talentsOfNobility(const Json::Value& player, E_NobilityType nobility);
HeroBonus bonusOfNobility(const Json::Value& player, E_NobilityType nobility);  // for each hero
}  // namespace sample
