#pragma once
#include "engine/Std.h"

// What heroes cost in honour, draw by draw within a day.
namespace StaticDB {

i32 GetHeroDrawHonor(u8 draw);  // counted from 1; -1: no more today. Does not load the table
i32 GetHeroDrawMaxHonor();      // likewise
int GetHeroDrawMaxHonorCount();

}  // namespace StaticDB
