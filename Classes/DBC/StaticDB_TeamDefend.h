// Defending a base as a team.
#pragma once
#include "engine/Log.h"
#include "xml/XmlRow.h"

struct T_TeamDefendInfo {
    i32 GroupId;
};

struct T_TeamDefendGroupInfo {
    u8 SceneId;
};

struct T_TeamDefendBuildingLvlUp {
    u16 Lv = xml("Lv");
    i32 gold = 0, crystal = 0, honor = 0;
};

namespace StaticDB {

inline const T_TeamDefendInfo* GetTeamDefendInfo(int) { return Unbuilt("StaticDB::GetTeamDefendInfo"); }
inline const T_TeamDefendGroupInfo* GetTeamDefendGroupInfo(int) { return Unbuilt("StaticDB::GetTeamDefendGroupInfo"); }

const T_TeamDefendBuildingLvlUp* GetTeamDefendBuildingLvlUp(u16 building, int level);  // from 1

}  // namespace StaticDB
