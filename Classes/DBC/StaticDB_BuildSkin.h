// The looks of buildings and the talents that they unlock.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "engine/Log.h"

struct T_BuildInfo;

struct T_BuildSkinTypeInfo {
    u8 TypeMark;
};

struct T_BuildSkinInfo {
    u16 SkinId;
    const T_BuildSkinTypeInfo* type;
    const T_BuildInfo* building;
    TypeResInfoBig ChangeRes;
};

struct T_BuildSkinLvlInfo {
    u8 Lv;
    i32 Hp, GS;
    const T_BuildSkinInfo* skin;
};

struct T_BuildSkinTalenInfo {
    u8 TypeMark;
    i32 SumLv, Talen1, Talen2;
};

namespace StaticDB {

inline const T_BuildSkinLvlInfo* GetBuildSkinLvlInfoBySkinLvId(i32) {
    return Unbuilt("StaticDB::GetBuildSkinLvlInfoBySkinLvId");
}
inline const T_BuildSkinTalenInfo* GetBuildSkinTalenInfo(i32, u32) {
    return Unbuilt("StaticDB::GetBuildSkinTalenInfo");
}
inline const T_BuildSkinInfo* GetBuildSkinInfo(i32) { return Unbuilt("StaticDB::GetBuildSkinInfo"); }
inline bool IsTalenBuildingId(i32) { return Unbuilt("StaticDB::IsTalenBuildingId"); }
inline std::map<i32, T_BuildSkinInfo> GetBuildSkins() { return Unbuilt("StaticDB::GetBuildSkins"); }

}  // namespace StaticDB
