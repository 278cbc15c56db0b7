#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

namespace StaticDB {

inline i8 GetSoulArmsAttrbuteAddSkillLv(u8) { return Unbuilt("StaticDB::GetSoulArmsAttrbuteAddSkillLv"); }
inline i8 GetSoulArmsSoulAddSkillLv(u8) { return Unbuilt("StaticDB::GetSoulArmsSoulAddSkillLv"); }
inline int GetSoulArmsBook() { return Unbuilt("StaticDB::GetSoulArmsBook"); }  // what one point takes

}  // namespace StaticDB
