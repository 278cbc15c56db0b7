#pragma once
#include "engine/Log.h"
#include "engine/Std.h"

namespace StaticDB {

// The skill level that a totem of this level brings out in its hero.
inline u8 GetHeroTotemSkillLv(int, int) { return Unbuilt("StaticDB::GetHeroTotemSkillLv"); }

}  // namespace StaticDB
