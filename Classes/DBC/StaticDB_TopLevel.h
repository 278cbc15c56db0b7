// Levels that a hero gains at the top of its ordinary growth.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct TopLevelInfo {
    i32 ID = xml("ID");
    std::string Icon = xml("Icon");
    u32 NeedExp = xml("NeedExp");
    u32 Lv = xml("Lv");  // the star level to which the entry belongs
    std::string ShowLv = xml("ShowLv");
    i32 Attack = xml("Attack");
    i32 HP = xml("HP");
    i32 Roquet = xml("Roquet");
    i32 Tenacity = xml("Tenacity");
    i32 Hit_DMG = xml("Hit_DMG");
    std::string Text = xml("Text");
    i32 Dodge = xml("Dodge");
    i32 Crit = xml("Crit");
    i32 GS = xml("GS");  // battle power
    std::vector<T_ResourcesItem> Cost = xml("Cost").of(3);
};

namespace StaticDB {

// HP, attack, tenacity, hit damage, dodge, accuracy, critical: the sums up to a level.
bool GetHeroTopLevelAttr(u32 attributes[7], u16 level);

// These do not load the table.
const std::vector<TopLevelInfo>& GetTopLevelInfos();
const TopLevelInfo* GetTopLevelInfoByLvl(i32 level);
std::vector<const TopLevelInfo*> GetVecTopLevelByLvl(i32 level);  // all entries of this star level
i32 GetAddBattlePowerByTopLevel(i32 level);

}  // namespace StaticDB
