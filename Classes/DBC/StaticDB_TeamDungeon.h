// Team Dungeon: a team attacks.
#pragma once
#include "Classes/DBC/TeamStages.h"

using T_TeamDungeonInfo = T_TeamStage;

namespace StaticDB {

const TeamStages& GetTeamDungeons();
// Searches the table that GetTeamDungeons returns, so it goes through the loader and needs no call
// before it.
inline const T_TeamDungeonInfo* GetTeamDungeonInfo(int id) { return GetTeamDungeons().Find(id); }
inline int GetTeamDungeonMaxEnterCount(bool elite) { return GetTeamDungeons().GetMostEntries(elite); }

}  // namespace StaticDB
