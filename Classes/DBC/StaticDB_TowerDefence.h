#pragma once
#include "engine/Log.h"
#include "xml/XmlRow.h"

struct T_TDInstaceInfo {
    int Scene;
};

// A hero of the tower defence.
struct T_TDHero {
    i32 HeroID = xml("HeroID");
};

namespace StaticDB {

inline const T_TDInstaceInfo* GetTDInstaceInfo(int) { return Unbuilt("StaticDB::GetTDInstaceInfo"); }
inline int GetTDBuyStrength() { return Unbuilt("StaticDB::GetTDBuyStrength"); }  // so much comes for one purchase
const T_TDHero* GetTDHeroDatas(int id);                                          // does not load the table

}  // namespace StaticDB
