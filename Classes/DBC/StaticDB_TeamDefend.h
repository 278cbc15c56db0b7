#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

struct T_TeamDefendInfo {
    i32 GroupId;
};

struct T_TeamDefendGroupInfo {
    u8 SceneId;
};

namespace StaticDB {

inline const T_TeamDefendInfo* GetTeamDefendInfo(int) { return Unbuilt("StaticDB::GetTeamDefendInfo"); }
inline const T_TeamDefendGroupInfo* GetTeamDefendGroupInfo(int) { return Unbuilt("StaticDB::GetTeamDefendGroupInfo"); }

}  // namespace StaticDB
