#pragma once
#include "engine/Std.h"

// A hero or monster of Towers of the pass, before he enters the battle.
struct Kq_TowerHero_Data {
    u16 baseId;  // of the hero or monster
    u16 id;
    u16 attributeWave;
    u8 kind;  // a monster's table; a hero's place, from 1
    u8 level;
    std::array<u8, 8> talentLevels;
    u32 repress;
};
static_assert(sizeof(Kq_TowerHero_Data) == 20);
