// The looks of buildings and the talents that they unlock.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_BuildInfo;
struct T_BuildSkinInfo;

// A series of looks that belong together.
struct T_BuildSkinTypeInfo {
    u8 TypeMark = xml("TypeMark");  // 1: the buildings' original looks
    u8 Maxlv = xml("Maxlv");
    i32 TypeText = xml("TypeText");
    i32 TypeLvText = xml("TypeLvText");
    i32 rows = 0;
};

struct T_BuildSkinLvlInfo {
    u8 Lv = xml("Lv");
    i32 LvId = xml("LvId");
    i32 NextLvId = xml("NextLvId");  // 0: none
    i32 Hp = xml("Hp");
    i32 GS = xml("GS");
    TypeResInfoBig Resources = xml("Resources").of(3);  // for the next level
    const T_BuildSkinInfo* skin = nullptr;
};

struct T_BuildSkinInfo {
    u16 SkinId = xml("SkinId");
    TypeResInfoBig ChangeRes = xml("ChangeRes").of(3);  // the price of the look
    const T_BuildSkinTypeInfo* type = nullptr;
    const T_BuildInfo* building = nullptr;
    std::map<i32, T_BuildSkinLvlInfo> levels = {};  // by LvId

    const T_BuildSkinLvlInfo* GetLvlInfo(u8 level) const;
};

struct T_BuildSkinTalenInfo {
    u8 TypeMark = xml("TypeMark");
    u8 SkillLv = xml("SkillLv");
    i32 SumLv = xml("SumLv");  // the sum of levels, over all looks of the type, that unlocks the talent
    i32 Talen1 = xml("Talen1");
    i32 Talen2 = xml("Talen2");
    std::string Talan1_Icon = xml("Talan1_Icon");
    std::string Talan2_Icon = xml("Talan2_Icon");
};

namespace StaticDB {

const std::map<i32, T_BuildSkinInfo>& GetBuildSkins();
const T_BuildSkinInfo* GetBuildSkinInfo(i32 skin);
const T_BuildSkinTypeInfo* GetBuildSkinTypeInfo(i32 mark);
std::vector<const T_BuildSkinInfo*> GetBuildSkinInfoByBuildId(i32 building);
const T_BuildSkinLvlInfo* GetBuildSkinLvlInfoBySkinLvId(i32 id);
const T_BuildSkinLvlInfo* GetBuildSkinLvlInfoByBuildId(i32 building);  // the building's original look

const T_BuildSkinTalenInfo* GetBuildSkinTalenInfo(i32 mark, u32 sumOfLevels);
const T_BuildSkinTalenInfo* GetBuildSkinTalenInfoByLvl(i32 mark, i32 skillLevel);
const T_BuildSkinTalenInfo* GetBuildSkinTalenInfoFirst(i32 mark);
const T_BuildSkinTalenInfo* GetBuildSkinTalenInfoNext(i32 mark, i32 skillLevel);
bool IsTalenBuildingId(i32 building);  // does not load the table

}  // namespace StaticDB
