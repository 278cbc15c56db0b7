// The city of a player, and its buildings.
#pragma once
#include "Classes/Logic/City/BuildingBase.h"
#include "sample/server/Server.h"

namespace sample {

int countedAs(const Json::Value& building);             // an evolved tower counts as the one it was
int highestLevel(const Json::Value& player, int base);  // 0: there is no such building
i32 secondsToBuild(Client& client, int base, int level, bool isForTeam = false);
void place(Json::Value& building, int x, int y);
Json::Value& addBuilding(Client& client, int base, int x, int y);  // which the client isn't told yet
void tellBuilding(Client& client, const Json::Value& building);
bool findBuilder(Client& client, bool withCredit);  // false: none is free, or can be freed

}  // namespace sample
