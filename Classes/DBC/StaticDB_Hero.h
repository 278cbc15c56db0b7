#pragma once
#include "xml/XmlRow.h"

// Heroes, and pets (from id 40001). These bytes are also the record of the file Hero.data.
struct T_HeroInfo {
    u16 Id = xml("Id");
    u8 Awake = xml("Awake");
    u8 NeedLvl = xml("NeedLvl");
    i32 NameID = xml("NameID");
    u16 Mark = xml("Mark");  // shared by the forms of one hero
    u16 Race = xml("Race");  // 12: an alliance hero
    std::array<i16, 4> Natural = xml("Natural");
    u8 Star = xml("Star");
    u8 filler1 = 0;
    i16 NextID = xml("NextID");
    i32 NeedGold = xml("NeedGold");
    i32 NeedHonor = xml("NeedHonor");
    i32 DungeonStar = xml("DungeonStar");
    u8 SkillLv_Type = xml("SkillLv_Type");
    u8 Attack_Favorite = xml("Attack_Favorite");
    u8 Attack_Target = xml("Attack_Target");
    u8 Attack_Type = xml("Attack_Type");
    u8 Defense_Type = xml("Defense_Type");
    u8 Lv_Type = xml("Lv_Type");
    u8 Lv_Kind = xml("Lv_Kind");
    u8 Quality = xml("Quality");
    u8 Quality_Kind = xml("Quality_Kind");
    u8 Move_Type = xml("Move_Type");
    i16 Speed_Type = xml("Speed_Type");
    u8 UnFight = int(xml("UnFight")) >= 1;
    u8 Career = xml("Career");
    u16 MP_gain = xml("MP_gain").orWhenZero(100);
    i32 MaxLvl = xml("MaxLvl");
    i32 Exp = xml("Exp");
    i16 Skill1 = xml("Skill1");
    i16 Attack_Sound = int(xml("Attack_Sound")) >= 1 ? xml("Attack_Sound") : -1;
    i32 Range = xml("Range");
    i32 Attack_Speed = xml("Attack_Speed").orWhenZero(1000);
    i32 Move_Speed = xml("Move_Speed").orWhenZero(1000);
    i32 Attack = xml("Attack");
    i32 Damage_Reduce = xml("Damage_Reduce");
    i32 HP = xml("HP");
    i32 MP = xml("MP");
    i32 Attack_Grow = xml("Attack_Grow");
    i32 Defanse_Grow = xml("Defanse_Grow");
    i32 HP_Grow = xml("HP_Grow");
    i32 Hit_DMG = xml("Hit_DMG");
    i32 Roquet = xml("Roquet");
    i32 Dodge = xml("Dodge");
    i32 Crit = xml("Crit");
    i32 Tenacity = xml("Tenacity");
    i16 Crit_Chance = xml("Crit_Chance");
    i16 Tenacity_Chance = xml("Tenacity_Chance");
    double Quality_Type = xml("Quality_Type");
    u8 probability = int(xml("probability")) > 0;
    std::array<char, 15> Icon_a = xml("Icon_a").cut<15>(7);  // "icon/hero/%s_s.png", of pets "icon/pet/%s_s.png"
    u8 IsBoss = xml("IsBoss");
    u8 SkinType = xml("SkinType");
    std::array<u8, 6> filler2{};
    std::array<i16, 2> A_Sound{}, H_Sound{};  // for a set of battle sounds that is switched off
};
static_assert(sizeof(T_HeroInfo) == 168 && offsetof(T_HeroInfo, NextID) == 22 && offsetof(T_HeroInfo, MaxLvl) == 52);
static_assert(offsetof(T_HeroInfo, Quality_Type) == 128 && offsetof(T_HeroInfo, A_Sound) == 160);

// The price of a hero's awakening.
struct T_HeroAwakeInfo {
    struct Need {
        u16 id = 0, count = 0;
    };
    struct Amount {
        u8 kind = 0;
        u32 amount = 0;
    };
    u16 Id = xml("Id");
    u16 LevelNeed = xml("LevelNeed");
    Need ItemNeed = xml("ItemNeed").of(2);
    Need HeroNeed = xml("HeroNeed").of(2).otherwise(Need{0, 1});
    Amount OtherNeed = xml("OtherNeed").of(2);
    u16 NextId = xml("NextId");
    u32 HeroChipInstead = xml("HeroChipInstead");
};

namespace StaticDB {

struct HeroSettings {
    i32 NeedCash = xml("NeedCash");  // the price of one hero draw
    i32 NeedHonor = xml("NeedHonor");
    i32 TakeHeroCash = xml("TakeHeroCash");
    i32 MaxChargeHeroNum = xml("MaxChargeHeroNum");
};
const HeroSettings& GetHeroSettings();

const T_HeroInfo* GetHeroInfo(u16 id);
const std::map<u16, T_HeroInfo>& GetHeroInfos();
const T_HeroInfo* GetHeroInfoByMark(u16 mark);
const T_HeroInfo* GetAwakeHeroInfo(u16 mark);  // does not load the table
u16 GetHeroIDByIcon(const std::string& icon);  // 0 when no hero of the first star has it

u32 GetHeroUpgradeExp(u16 id, u8 level);
u8 GetHeroLevel(u16 id, u32 exp);
u32 GetHeroSkillUpgradeExp(u16 id, u8 level);
u8 GetHeroSkillLevel(u16 id, u32 exp);
u32 GetHeroMaxSkillExp(u16 id);
u8 GetHeroRevive(u8 level);  // does not load the table

const T_HeroAwakeInfo* GetHeroAwarkInfo(u16 id);  // does not load the table
struct HeroAwakeSettings {
    u16 ExpBackItem = xml("ExpBackItem");
    i32 ExpBackBase = xml("ExpBackBase");
};
const HeroAwakeSettings& GetHeroAwakeSettings();

}  // namespace StaticDB
