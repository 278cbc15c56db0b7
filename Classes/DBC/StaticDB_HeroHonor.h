#pragma once
#include "engine/Std.h"

// What heroes cost in honour, draw by draw within a day.
namespace StaticDB {

i32 GetHeroDrawHonor(u8 draw);  // draw: from 1; -1: no more draws today. Does not load the table
i32 GetHeroDrawMaxHonor();      // does not load the table
int GetHeroDrawMaxHonorCount();

}  // namespace StaticDB
