/*
 * Holds the shapes of the building tables: a building with its levels, the conditions for building
 * more of its kind, and the levels of its bonds with heroes, which are reached by experience. The
 * initializers read the members straight from the XML row, so a struct is filled as it is created;
 * the loader then completes Condition and the number limits. The lookups return pointers into the
 * loaded tables, or null if nothing fits.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/City/BuildingKinds.h"
#include "xml/XmlRow.h"

// One pair from a level's row, in member order: 101 and 5 become id 101, level 5.
struct BuildingLevel {
    i32 id, level;
};

// Three levels in one number, each below 30.
constexpr u16 PackedLevels(const std::array<u32, 3>& levels) {
    // The levels are digits of base 30: {5, 12, 3} gives 5 + 360 + 2700 = 3065, and the largest
    // result, 26999, still fits u16. A level of 30 would look like one more in the next digit.
    return u16(levels[0] + 30 * levels[1] + 900 * levels[2]);
}

struct T_BuildLvlInfo {
    i32 Upgrade_Time = xml("Upgrade_Time");
    i32 Upgrade_Gold = xml("Upgrade_Gold");
    i32 Upgrade_Crystal = xml("Upgrade_Crystal");
    i32 Upgrade_Honor = xml("Upgrade_Honor");
    i32 Upgrade_Point = xml("Upgrade_Point");
    ItemInfo Upgrade_item = xml("Upgrade_item").of(2);
    // How many buildings of each kind a city centre allows.
    std::map<u16, u16> Number_Of_Buildings = xml("Number_Of_Buildings").pairs();
    std::vector<BuildingLevel> Upgrade_Condition = xml("Upgrade_Condition").pairs();
    std::vector<BuildingLevel> Building_Evolution = xml("Building_Evolution").pairs();
    u8 Lvl = xml("Lvl");
    u8 Resource_Type = xml("Resource_Type");
    u8 Resurrection = xml("Resurrection");
    // Comes from the building's row, so each level carries a copy and can be used without its
    // building.
    u8 Detonate = xml.parent()("Detonate");
    i32 Resource_Productivity = xml("Resource_Productivity");
    i32 Resources_Stored = xml("Resources_Stored");
    i32 Soldiers_Total_Number = xml("Soldiers_Total_Number");
    i32 Hero_Max_Number = xml("Hero_Max_Number");
    i32 MaxBuyMagicKind = xml("MaxBuyMagicKind");
    i32 Defense_Attack_Speed = xml("Defense_Attack_Speed");
    u8 Defense_Range2 = xml("Defense_Range2");
    // Two digits in one number: War_Type 2 and AOE_Type 3 give 23. They can be told apart only
    // while AOE_Type stays below 10.
    u8 WarAoeType = int(xml("War_Type")) * 10 + int(xml("AOE_Type"));
    u8 AOE_Range = xml("AOE_Range");
    u8 AOE_Number = xml("AOE_Number");
    u8 Attack_Favorite = xml("Attack_Favorite");
    u8 Attack_Target = xml("Attack_Target");
    u8 GameObjectType = xml.parent()("GameObjectType");
    u8 Trigger_count = xml("Trigger_count");
    u8 Defense_Attack_Type = xml("Defense_Attack_Type");
    u8 Defense_Type = xml("Defense_Type");
    u8 Attack_Percent = xml("Attack_Percent");
    u8 HeroAddin = xml("HeroAddin");
    i16 Shorten_Time = xml("Shorten_Time");
    i16 Defense_Numerical = xml("Defense_Numerical");
    u16 SkillId = xml("SkillId");
    i16 Hp_Amplification = xml("Hp_Amplification");
    i32 Fighting_Power = xml("Fighting_Power");
    i32 Hit_DMG = xml("Hit_DMG");
    i32 Roquet = xml("Roquet");
    i32 Dodge = xml("Dodge");
    i32 Crit = xml("Crit");
    i32 Tenacity = xml("Tenacity");
    i16 Crit_Chance = xml("Crit_Chance");
    i16 Tenacity_Chance = xml("Tenacity_Chance");
    // To get one type's level, undo the packing: the first is the value modulo 30, the second is
    // the value / 30 modulo 30.
    u16 BindHero = PackedLevels(xml("BindHero"));  // for each type of heroes
    i32 Defense_Range = xml("Defense_Range");
    i32 Defense_Hp = xml("Defense_Hp");
    i32 Defense_Attack = xml("Defense_Attack");
};

// The members follow the order of the triples in the Condition text, so {101,2,8} asks for two of
// building 101 at level 8 or above.
struct NumLimCondition {
    i16 id, count, level;  // at least `count` buildings of this id, each of this level or above
};

struct T_BuildInfo {
    u16 Id = xml("Id");
    i16 DependBaseId = xml("DependBaseId");
    i16 Choose_Sound = xml("Choose_Sound");
    i16 Attack_Sound = xml("Attack_Sound");
    i16 Death_Sound = xml("Death_Sound");
    i16 Hit_Sound = xml("Hit_Sound");
    u8 Size = xml("Size");
    u8 Type = xml("Type");
    u8 SubType = xml("SubType");
    i32 NameId = xml("NameId");
    i32 TextId = xml("TextId");
    u8 Lattice1 = xml("Lattice1");
    u8 Lattice2 = xml("Lattice2");
    u8 Lattice3 = xml("Lattice3");
    // Level n is found as the n-th row, not by its Lvl, so the rows must stand in order without
    // gaps.
    std::vector<T_BuildLvlInfo> levels = kids();
    // Has no initializer, as the loader parses it separately. The key is 2 for the second
    // building; a number without an entry has no conditions.
    std::map<u16, std::vector<NumLimCondition>> Condition;  // for building the first of this kind, the second, ...

    u16 LevelCount() const { return levels.size(); }
    bool IsWall() const { return Type == BuildingType_Defence && SubType == Defence_Wall; }
};

struct T_BuildingBindHeroLevelInfo {
    // Copied from the bond's row, so that a level handed out alone still tells its type.
    u8 Type2 = xml.parent()("Type2");
    // The row's place gives the level, not an attribute, so moving a row changes it.
    u8 Lvl = xml.position();
    u8 Shells_Number = xml("Shells_Number");
    i32 Exp = xml("Exp");
    i32 AOE_Number = xml("AOE_Number");
    i32 Attack_Favorite = xml("Attack_Favorite");
    i32 Defense_Hp = xml("Defense_Hp");
    i32 Defense_Range = xml("Defense_Range");
    i32 Harm_Heroes = xml("Harm_Heroes");
    i32 Defense_Attack2 = xml("Defense_Attack2");
    i32 AOE_Range = xml("AOE_Range");
    i32 Fired_2Shots = xml("Fired_2Shots");
    i32 Defense_Attack = xml("Defense_Attack");
    i32 Defense_Attack_Speed = xml("Defense_Attack_Speed");
    i32 SkillId = xml("SkillId");
    i32 TextId = xml("TextId");
    i32 NameId = xml("NameId");
};

namespace StaticDB {

const T_BuildInfo* GetBuildInfo(u16 id);
// Null for level 0, for an unknown building and for a level past the last.
const T_BuildLvlInfo* GetBuildLvlInfo(u16 id, u8 level);
const T_BuildInfo* GetCityCentreInfo();   // does not load the table
void AddBuildInfo(T_BuildInfo building);  // the first building of an id stays

i32 GetAddQueueCredit(u16 queue);
bool GetBuildingSellTip(i32 id);

i32 GetHeroBindBuildingExp(i32 grade, i32 exp);
const T_BuildingBindHeroLevelInfo* GetBuildingBindHeroLevelInfo(u8 type1, u8 type2, u32 exp);
const T_BuildingBindHeroLevelInfo* GetBuildingBindHeroLevelInfoNext(u16 type1, u8 type2, u8 level);
const T_BuildingBindHeroLevelInfo* GetBuildingBindHeroLevelInfoByLevel(u8 type1, u8 type2, u8 level);

// The skills of totem buildings; the table of totem skills fills them in.
void InitBuildingTotem();
// A second call for the same totem replaces its skill.
void SetBuildingTotem(i32 totem, i32 skill);
i32 GetBuildingTotem(i32 totem);

}  // namespace StaticDB
