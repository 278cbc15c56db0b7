// Defending a base as a team.
#pragma once
#include "engine/Log.h"
#include "xml/XmlRow.h"

struct T_TeamDefendInfo {
    u16 Id = xml("Id");
    u16 GroupId = xml.parent()("GroupId");
    i32 NameID = xml("NameID");
    i32 MapID = xml("MapID");
};

struct T_TeamDefendGroupInfo {
    u16 GroupId = xml("GroupId");
    u8 SceneId = xml("MapListID");
};

struct T_TeamDefendBuildingLvlUp {
    u16 Lv = xml("Lv");
    i32 gold = 0, crystal = 0, honor = 0;
};

namespace StaticDB {

const T_TeamDefendInfo* GetTeamDefendInfo(int level);
const T_TeamDefendGroupInfo* GetTeamDefendGroupInfo(int group);

const T_TeamDefendBuildingLvlUp* GetTeamDefendBuildingLvlUp(u16 building, int level);  // from 1
inline int GetTeamDefendMaxEnterCount(bool) { return Unbuilt("StaticDB::GetTeamDefendMaxEnterCount"); }
inline int GetTeamDungeonMaxEnterCount(bool) { return Unbuilt("StaticDB::GetTeamDungeonMaxEnterCount"); }

}  // namespace StaticDB
