#pragma once
#include "engine/Std.h"

// From which the endless tower makes its heroes and monsters.
struct Kq_TowerHero_Data {
    u16 baseId;  // of the hero or monster
    u16 id;
    u16 attributeWave;
    u8 kind;  // of monsters, which table they stand in; of heroes their place, from 1
    u8 level;
    std::array<u8, 8> talentLevels;
    u32 repress;
};
static_assert(sizeof(Kq_TowerHero_Data) == 20);
