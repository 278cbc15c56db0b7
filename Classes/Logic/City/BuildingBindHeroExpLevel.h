#pragma once
#include "engine/Std.h"

class Hero;
struct T_BuildingBindHeroLevelInfo;

// What the heroes of one quality that are bound to a building add to it.
class BuildingBindHeroExpLevel {
  public:
    void SetExp(u8 type1, u8 type2, u32 exp);
    void SetLevel(u8 type1, u8 type2, u8 level);

    u32 exp = 0;
    const T_BuildingBindHeroLevelInfo* info = nullptr;
    u8 type1 = 0, type2 = 0;
};

u32 BindExpOf(Hero& hero);  // the experience that the hero gives to a tower
// Adds the hero to the others of the same quality.
void AddBoundHero(std::vector<BuildingBindHeroExpLevel>& levels, u8 group, Hero& hero);
