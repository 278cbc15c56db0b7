// The heroes of the Towers of the pass: what screens show of them.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/DBC/StaticDB_TDEffect.h"
#include "xml/XmlRow.h"

struct T_TDHero {
    i32 HeroID = xml("HeroID");
    i32 Name = xml("Name");
    i32 Quality = xml("Quality");
    i32 Race = xml("Race");
    i32 Icon_a = xml("Icon_a");
    i32 ModelID = xml("ModelID"), AwakeModelID = xml("AwakeModelID");  // ids in the hero table
    i32 Attack_Sound = xml("Attack_Sound"), Death_Sound = xml("Death_Sound");
    i32 LevelGroup = xml("LevelGroup"), StarGroup = xml("StarGroup"), TalentGroup = xml("TalentGroup");
    i32 AwakeEffect = xml("AwakeEffect");
    i32 UnlockType = xml("UnlockType"), Parma1 = xml("Parma1"), Parma2 = xml("Parma2");
    i32 SkillDes = xml("SkillDes"), AwakeDes = xml("AwakeDes");
    i32 Scale = xml("Scale");                  // percent
    i32 Convert = LastAmount(xml("Convert"));  // what the player gets when the same hero comes again
    i32 Attack = xml("Attack");
    i32 Range = xml("Range");
    i32 Attack_Speed = xml("Attack_Speed");  // ms
    i32 Crit = xml("Crit");
    i32 Hit_DMG = xml("Hit_DMG");
    i32 Roquet = xml("Roquet");
    i32 MP = xml("MP"), MP_gain = xml("MP_gain");

  private:
    static i32 LastAmount(XmlValue entries) {
        const std::vector<T_ResourcesItem> all = entries.from(3);
        return all.empty() ? 0 : all.back().amount;
    }
};

struct T_TDHeroLevel {
    i32 Level = xml("Level");
    i32 Exp = xml("Exp");  // the sum of all levels up to this one
    i32 AddAttack = xml("AddAttack");
};

struct T_TDHeroStar {
    i32 Star = xml("Star");
    i32 Describe = xml("Describe"), Parm = xml("Parm");
};

// A level of a talent. The id's last digit is the level: the next level has the next id.
struct T_TDHeroTalent {
    i32 TalentID = xml("TalentID");
    i32 Order = xml("Order");  // the place in the tree, from 1
    i32 Name = xml("Name"), Describe = xml("Describe");
    i32 CostTalentPoint = xml("CostTalentPoint");
    i32 StarType = xml("StarType");
    i32 PreTalent = xml("PreTalent");  // 0: none
    std::vector<T_ResourcesItem> CostItem = xml("CostItem").from(3);
    std::string Icon = xml("Icon");
    int level() const { return TalentID % 10; }
};
using TDHeroTalents = std::map<u16, T_TDHeroTalent>;  // by id

namespace StaticDB {

const T_TDHero* GetTDHeroDatas(int id);
const std::map<i32, T_TDHero>& PrepareTDHeroDatas();
int GetTDTalentPoint();  // number of levels that bring a talent point

const T_TDHeroLevel* GetTDHeroLvDatas(int group, int exp);  // the level that a hero with this exp has
const T_TDHeroLevel* GetTDHeroNextLvDatas(int group, int level);
int GetLevelHeroAttAdd(int group, int level);

const T_TDHeroStar* GetTDHeroStarInfo(int group, int type, int star);

const TDHeroTalents& GetTDHeroTalents(int group);
const T_TDHeroTalent* GetTDHeroTalentInfo(int group, int talent);

const T_TDEffectInfo* GetTDSkillDatas(int mark, int level);
std::vector<const T_TDEffectInfo*> PrepareTDSkillDatas();  // the first level of each skill

}  // namespace StaticDB
