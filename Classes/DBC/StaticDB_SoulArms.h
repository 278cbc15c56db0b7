#pragma once
#include "engine/Log.h"
#include "xml/XmlRow.h"

// A skill of soul arms, which stands for some of the skills that heroes cast.
struct SoulArmsSkillInfo {
    u16 Id = xml("Id");
    u16 Type = xml("Type");
    std::vector<i32> SkillID = xml("SkillID");
};

namespace StaticDB {

inline i8 GetSoulArmsAttrbuteAddSkillLv(u8) { return Unbuilt("StaticDB::GetSoulArmsAttrbuteAddSkillLv"); }
inline i8 GetSoulArmsSoulAddSkillLv(u8) { return Unbuilt("StaticDB::GetSoulArmsSoulAddSkillLv"); }
inline int GetSoulArmsBook() { return Unbuilt("StaticDB::GetSoulArmsBook"); }  // what one point takes
const SoulArmsSkillInfo* GetSoulArmsSkillInfo(u16 id);
inline i64 GetSoulArmsResourceMax() { return Unbuilt("StaticDB::GetSoulArmsResourceMax"); }

}  // namespace StaticDB
