#pragma once
#include "engine/Log.h"
#include "xml/XmlRow.h"

// Whoever guards a level of the holy fire.
struct T_HolyFireLevelInfo {
    u16 Id = xml("Id");
    u8 CampType = xml("CampType");
    u16 MonsterCamp = xml("MonsterCamp");  // the level of its protector
    u16 UpHp = xml("UpHp"), UpAdd = xml("UpAdd");
};

namespace StaticDB {

// Of one difficulty, from 0; null: there is none
inline const T_HolyFireLevelInfo* GetHolyFireLevel(int, u16) { return Unbuilt("StaticDB::GetHolyFireLevel"); }

}  // namespace StaticDB
