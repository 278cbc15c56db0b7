#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

// A level of a skill in the Towers of the pass.
struct T_TDEffectInfo {
    i32 EffectMarkID = xml("EffectMarkID");
    i32 Name = xml("Name");
    i32 Describe = xml("Describe");
    i32 level = xml("level");
    i32 Type = xml("Type");
    i32 MP_gain = xml("MP_gain");
    i32 Object = xml("Object");
    i32 SkillMarkID = xml("SkillMarkID");
    std::vector<i32> AwakeHero = xml("AwakeHero");
    std::string Icon = xml("Icon");
    std::vector<i32> Param = xml("Param");
    std::vector<TypeResInfoBig> Award = xml("Award").of(3);
};
