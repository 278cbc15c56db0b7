#pragma once
#include "xml/XmlRow.h"

struct T_TalentInfo {
    u8 Mark = xml("Mark");
    u16 Id = xml("Id");
    std::array<u16, 2> SkillID = xml("SkillID");
    i32 BattlePower = xml("BattlePower");
    bool Refresh = xml.has("Refresh");
    i32 ItemID = xml("ItemID");
};

struct T_TalentUpgradeInfo {
    u16 Id = xml("Id");
    u16 NextId = xml("NextId");
    u16 Item = xml("Item");
    u16 Need = xml("Need");
};

// A skill in the handbook of talents.
struct TalentManualInfo {
    i32 SkillID = xml("SkillID");
    i32 EquipmentTips = xml("EquipmentTips");
    i32 RunesTips = xml("RunesTips");
    i32 TalentTips = xml("TalentTips");
    i32 Order = xml("Order");
    i32 IsShow = xml("IsShow");
};

namespace StaticDB {

const T_TalentInfo* GetTalentInfo(u16 id);
const std::map<u16, T_TalentInfo>& GetTalentInfos();
u8 GetTalentMaxLvl(u8 mark);
const T_TalentUpgradeInfo* GetTalentUpgradeInfo(u16 id);
i32 GetTalentCash();

// These don't load the handbook.
const TalentManualInfo* GetTalentManualSkillInfoByLvl(i32 skill, i32 level);
const std::vector<const TalentManualInfo*>& GetTalentManualInfos();  // an entry for each family of skills, in order

}  // namespace StaticDB
