#pragma once
#include "engine/Std.h"

struct T_BuildingBindHeroLevelInfo;

// What the heroes of one kind that are bound to a building add to it.
class BuildingBindHeroExpLevel {
  public:
    void SetExp(u8 type1, u8 type2, u32 exp);
    void SetLevel(u8 type1, u8 type2, u8 level);

    u32 exp = 0;
    const T_BuildingBindHeroLevelInfo* info = nullptr;
    u8 type1 = 0, type2 = 0;
};
