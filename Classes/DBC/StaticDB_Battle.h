#pragma once
#include "engine/Std.h"

struct T_Positon {
    i32 x, y;  // map cells
    i32 z;
};

namespace StaticDB {

// The places of heroes in a battle, by their places in the line-up; defenders' places are 10 higher.
const T_Positon* GetBattlePosition(u8 id);
const T_Positon* GetBest3BattlePos(u8 id);
float GetPlunderSacle(i32 level, i32 otherLevel);
i32 GetHeroRevivCash();
u32 GetHeroPosyMeltingBlueEssence(i32 grade);

}  // namespace StaticDB
