#pragma once
#include "xml/XmlRow.h"

// What a hero's skill does at a totem.
struct HeroTotemSkill {
    u16 Id = xml("Id");
    u8 Skill_Lv = xml("Skill_Lv");
    u16 Mark = xml("Mark");
    i32 NameId = xml("NameId");
    i32 TextId = xml("TextId");
};

namespace StaticDB {

const HeroTotemSkill* GetHeroTotemSkillInfo(u16 id);
const HeroTotemSkill* GetHeroTotemSkillInfo(u16 mark, u8 level);

// The skill level that a hero has at a totem of this level.
constexpr u8 GetHeroTotemSkillLv(u8 totem, u8 skill) { return std::min(totem, skill); }

}  // namespace StaticDB
