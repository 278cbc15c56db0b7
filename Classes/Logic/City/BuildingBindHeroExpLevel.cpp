/*
 * Adds up the experience of bound heroes by quality and looks up the level that the sum reaches.
 */
#include "Classes/Logic/City/BuildingBindHeroExpLevel.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Hero/Hero.h"

void BuildingBindHeroExpLevel::SetExp(u8 type1, u8 type2, u32 exp) {
    this->exp = exp;
    this->type1 = type1;
    this->type2 = type2;
    info = StaticDB::GetBuildingBindHeroLevelInfo(type1, type2, exp);
}

void BuildingBindHeroExpLevel::SetLevel(u8 type1, u8 type2, u8 level) {
    this->type1 = type1;
    this->type2 = type2;
    // Leaves exp as it was, so only the info follows the given level.
    info = StaticDB::GetBuildingBindHeroLevelInfoByLevel(type1, type2, level);
}

u32 BindExpOf(Hero& hero) {
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero.GetSkillId());
    return u32(StaticDB::GetHeroBindBuildingExp(skill ? skill->Lvl : 0, hero.level));
}

void AddBoundHero(std::vector<BuildingBindHeroExpLevel>& levels, u8 group, Hero& hero) {
    const u8 quality = hero.info->Quality;
    // Matches by quality alone, so a list should hold one group. Heroes of one quality that give
    // 100 and 50 share one entry, whose level is looked up for 150.
    const auto known = std::ranges::find(levels, quality, &BuildingBindHeroExpLevel::type2);
    if (known != levels.end())
        known->SetExp(group, quality, known->exp + BindExpOf(hero));
    else
        levels.emplace_back().SetExp(group, quality, BindExpOf(hero));
}
