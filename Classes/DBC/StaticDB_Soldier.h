/*
 * Describes a kind of soldier as one row of XML with its levels as child rows. Reading a
 * T_SoldierInfo therefore brings in the whole tree at once, and the lookups below hand out
 * pointers and references into that stored tree.
 */
#pragma once
#include "xml/XmlRow.h"

struct T_SoldierLvlInfo {
    u8 Lvl = xml("Lvl");
    i32 Hit_DMG = xml("Hit_DMG");
    i32 Roquet = xml("Roquet");
    i32 Dodge = xml("Dodge");
    i32 Crit = xml("Crit");
    i32 Tenacity = xml("Tenacity");
    i16 Crit_Chance = xml("Crit_Chance");
    i16 Tenacity_Chance = xml("Tenacity_Chance");
    i32 BuildTime = xml("BuildTime");
    i32 BuildCrystal = xml("BuildCrystal");
    i32 UpgradeTime = xml("UpgradeTime");
    i32 UpgradeMoney = xml("UpgradeMoney");
    i32 TextId = xml("TextId");
    i32 donate_Value = xml("donate_Value");
    i32 Attack = xml("Attack");
    i32 HP = xml("HP");
};

struct SoldierDepend {
    i32 id, level;  // another kind of soldier that must have reached this level
};

struct T_SoldierInfo {
    i32 NameId = xml("NameId");
    u8 Id = xml("Id");
    u8 Space = xml("Space");  // the room that one soldier takes
    u8 Range = xml("Range");
    u8 Attack_Type = xml("Attack_Type");
    u8 Defense_Type = xml("Defense_Type");
    u8 Attack_Favorite = xml("Attack_Favorite");
    u8 Attack_Target = xml("Attack_Target");
    i16 Damage_Reduce = xml("Damage_Reduce");
    u8 Range_Target = xml("Range_Target");
    u8 Move_Type = xml("Move_Type");
    std::string Icon_s = xml("Icon_s");
    std::string Icon = xml("Icon");
    // GetSoldierLvlInfo picks from this list by place and does not compare Lvl, so the child rows
    // have to stand in the order of their levels, without gaps.
    std::vector<T_SoldierLvlInfo> levels = kids();
    std::vector<SoldierDepend> NeedLvl = xml("NeedLvl").pairs();
    i16 Death_Sound = xml("Death_Sound");
    i16 Attack_Sound = xml("Attack_Sound");
    i16 Hit_Sound = xml("Hit_Sound");
    i16 Birth_Sound = xml("Birth_Sound");
    i32 Move_Speed = xml("Move_Speed");
    i32 Attack_Speed = xml("Attack_Speed");
    // A record made without a row counts as shown; one that was read is shown just when the
    // attribute is 1.
    bool Show = !xml || int(xml("Show")) == 1;
};

namespace StaticDB {

const T_SoldierInfo* GetSoldierInfo(u16 id);
const std::map<u8, T_SoldierInfo>& GetSoldierInfos();
const T_SoldierLvlInfo* GetSoldierLvlInfo(u8 id, u8 level);

}  // namespace StaticDB
