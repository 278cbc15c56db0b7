// The bosses that an alliance fights, one after another.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_ConsortiaBoss {
    u8 Id = xml("Id");
    i32 Name = xml("Name");
    i32 Text = xml("Text");
    std::string Image = xml("Image");
    std::vector<TypeResInfoBig> R2, R0;  // R2: for each member who fought; R0: for all, earned by the alliance
    i16 Talent = 0, Runes = 0, Runes1 = 0, SoularmsSkill = 0;
};

struct T_ConsortiaBossSettings {
    i32 Num = xml("Num");    // attempts
    i32 Text = xml("Text");  // the name of the skill that all bosses have
    std::string SkillIcon = xml("SkillIcon");
};

namespace StaticDB {

const T_ConsortiaBossSettings& GetConsortiaBossSettings();
const T_ConsortiaBoss* GetConsortiaBossInfoById(u8 id);
const std::vector<T_ConsortiaBoss>& GetConsortiaBosses();
u16 GetConsortiaBattleNumberMax();  // battles between alliances in a season

}  // namespace StaticDB
