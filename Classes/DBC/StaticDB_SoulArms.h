#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

struct SoulArmsSkillInfo {
    std::vector<u16> skills;
};

namespace StaticDB {

inline i8 GetSoulArmsAttrbuteAddSkillLv(u8) { return Unbuilt("StaticDB::GetSoulArmsAttrbuteAddSkillLv"); }
inline i8 GetSoulArmsSoulAddSkillLv(u8) { return Unbuilt("StaticDB::GetSoulArmsSoulAddSkillLv"); }
inline int GetSoulArmsBook() { return Unbuilt("StaticDB::GetSoulArmsBook"); }  // what one point takes
inline const SoulArmsSkillInfo* GetSoulArmsSkillInfo(u16) { return Unbuilt("StaticDB::GetSoulArmsSkillInfo"); }
inline i64 GetSoulArmsResourceMax() { return Unbuilt("StaticDB::GetSoulArmsResourceMax"); }

}  // namespace StaticDB
