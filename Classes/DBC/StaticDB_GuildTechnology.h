// Alliance technology: skills that each member buys alone, and skills that all members raise together.
#pragma once
#include "xml/XmlRow.h"

struct T_ConsortiaTechPersonSkill {
    u8 PersonSkillID = xml("PersonSkillID");
    i32 SkillTips = xml("SkillTips");
    i32 SkillName = xml("SkillName");
    std::string PersonSkillIcon = xml("PersonSkillIcon");
    std::vector<i32> effect;  // what a level adds, or the numbers of a formula

    bool IsShare() const;  // true: the effect is in hundredths of a percent
    i32 _calcSkillEffect(u16 level, i32 start) const;
    std::string GetSkillTip(u16 level) const;
};

struct T_ConsortiaTechSkill {
    u8 GuildSkillID = xml("GuildSkillID");
    i32 GuildSkillTips1 = xml("GuildSkillTips1");
    i32 GuildSkillTips2 = xml("GuildSkillTips2");  // the text from level 50 on
    i32 GuildSkillName = xml("GuildSkillName");
    std::string GuildSkillIcon = xml("GuildSkillIcon");
    std::string GuildSkillIcon1 = xml("GuildSkillIcon1");
    std::vector<std::vector<i32>> effects;    // for each effect the numbers of a formula
    std::vector<std::map<u16, u16>> bonuses;  // by the level at which they begin

    static double CalcEffect(const std::vector<i32>& effect, u16 level);
    u16 GetBonus(size_t table, u16 level) const;
    std::string GetSkillTip(u16 level) const;
};

namespace StaticDB {

const T_ConsortiaTechPersonSkill* GetConsortiaTechPersonSkill(u8 id);
const std::map<u8, T_ConsortiaTechPersonSkill>& GetConsortiaTechPersonSkills();
const T_ConsortiaTechSkill* GetConsortiaTechSkill(u8 id);
const std::map<u8, T_ConsortiaTechSkill>& GetConsortiaTechSkills();
u16 GetConsortiaTechSkillLvLimit();
u16 GetConsortiaTechSkillConsume();  // the price of a donation, and what it adds

i32 CalcConsortiaTechPersonConsume(u16 level);  // the price of the next level
i32 CalcConsortiaTechConsume(u16 level);        // the experience that the next level needs
i32 CalcConsortiaTechPersonMight(u16 level);

}  // namespace StaticDB
