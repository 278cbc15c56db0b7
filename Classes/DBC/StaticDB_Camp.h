// The camps of the heroes, and what their levels and stars give.
#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

namespace StaticDB {

// What a hero gives to the one it is stationed with, in percent: for heroes that are not awake, awake, more than awake.
u8 GetStationedAttribute(int awake);

inline bool GetHeroProtectorAttrValue(u32*, u16, u8) {
    return Unbuilt("StaticDB::GetHeroProtectorAttrValue");
}  // eight
inline bool GetCampStarAttrValue(u32*, u16, u8, const u8*) { return Unbuilt("StaticDB::GetCampStarAttrValue"); }
inline const std::vector<i32>* GetCampStarLvSkillInfo(int /*hero*/, int /*star*/) {
    return Unbuilt("StaticDB::GetCampStarLvSkillInfo");
}

}  // namespace StaticDB
