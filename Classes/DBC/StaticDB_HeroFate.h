#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

struct T_HeroFateInfo {
    u8 type;  // of its levels
};

struct T_HeroFateLvInfo {
    u8 kind;  // of what the level gives
};

namespace StaticDB {

inline const T_HeroFateInfo* GetHeroFateInfo(u16) { return Unbuilt("StaticDB::GetHeroFateInfo"); }  // by mark
inline const T_HeroFateLvInfo* GetHeroFateLvInfoByType(u8, u8) { return Unbuilt("StaticDB::GetHeroFateLvInfoByType"); }

}  // namespace StaticDB
