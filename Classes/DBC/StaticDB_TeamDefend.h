// Night Watch: a team defends a base.
#pragma once
#include "Classes/DBC/TeamStages.h"

using T_TeamDefendInfo = T_TeamStage;
using T_TeamDefendGroupInfo = T_TeamStageGroup;

struct T_TeamDefendBuildingLvlUp {
    u16 Lv = xml("Lv");
    i32 gold = 0, crystal = 0, honor = 0;
};

// How many buildings of a kind may stand in a layout, and what their levels cost.
struct T_TeamDefendBuilding {
    u16 Id = xml("Id"), LimitNumber = xml("LimitNumber");
    std::vector<T_TeamDefendBuildingLvlUp> levels{};
};

namespace StaticDB {

const TeamStages& GetTeamDefences();
inline const T_TeamDefendInfo* GetTeamDefendInfo(int level) { return GetTeamDefences().Find(level); }
inline const T_TeamDefendGroupInfo* GetTeamDefendGroupInfo(int group) { return GetTeamDefences().FindGroup(group); }
inline int GetTeamDefendMaxEnterCount(bool elite) { return GetTeamDefences().GetMostEntries(elite); }

const std::map<u16, T_TeamDefendBuilding>& GetTeamDefendBuildings();
const T_TeamDefendBuildingLvlUp* GetTeamDefendBuildingLvlUp(u16 building, int level);  // level: from 1

}  // namespace StaticDB
