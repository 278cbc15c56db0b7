#pragma once
#include "Classes/Logic/Player/My.h"

class Building;
struct BuildingLevel;
struct PayInfo;
struct T_BuildLvlInfo;

// What a screen asks before it offers to do something with a building, and what that costs.
class Player_BuildingRules {
  public:
    // The first condition that isn't met; null: all are.
    const BuildingLevel* CheckBuildingDepend(const T_BuildLvlInfo* level);
    bool CheckUpgradeBuilding(Building* building);
    bool CheckChangeBuilding(Building* building);
    int GetLimitLvl(u16 baseId);  // the city centre's level that allows the building
    int GetBuildingQueueNum();
    Building* getConstructBuild();
    int GetMinSpeedTimeExchange();
    PayInfo GetPayInfoBuilding(u16 baseId, u8 level);
    int GetAddQueueCredit();
    // Builders of his own: the first two and those he has bought. The pass and privileges lend others.
    static constexpr int MostBuilders = 5;
    int GetOwnBuilders();
};
