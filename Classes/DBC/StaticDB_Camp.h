// The camps of the heroes, and what their levels and stars give.
#pragma once
#include "engine/Log.h"
#include "xml/XmlRow.h"

// A level of a camp, and the protector that it sends into battles.
struct T_HeroCampLvlInfo {
    u8 TypeId = 0;
    std::vector<i32> CaSkill;
    i32 CaMP = 0;
};

struct T_CampStarLvlInfo {
    std::vector<i32> CaSkill = xml("CaSkill").pieces();
};

// What the stars of a camp give. A camp's id is the race of its heroes.
struct T_CampStarInfo {
    u8 TypeId = xml("TypeId");
    std::vector<T_CampStarLvlInfo> levels = kids();
};

namespace StaticDB {

inline const T_HeroCampLvlInfo* GetHeroCampLvlInfo(u16, u16) { return Unbuilt("StaticDB::GetHeroCampLvlInfo"); }

// What a hero gives to the one it is stationed with, in percent: for heroes that are not awake, awake, more than awake.
u8 GetStationedAttribute(int awake);

inline bool GetHeroProtectorAttrValue(u32*, u16, u8) {
    return Unbuilt("StaticDB::GetHeroProtectorAttrValue");
}  // eight
inline bool GetCampStarAttrValue(u32*, u16, u8, const u8*) { return Unbuilt("StaticDB::GetCampStarAttrValue"); }
const std::vector<i32>* GetCampStarLvSkillInfo(u16 hero, u8 star);  // of the hero's camp

}  // namespace StaticDB
