#pragma once
#include "Classes/Net/Record.h"

// A building of a dungeon, as messages and battle records bring it.
struct WIRE EctypeBuilding {
    i32 stock;
    u16 id, x, y;
    u8 level;  // the level minus one
    u8 baseId;
};
static_assert(sizeof(EctypeBuilding) == 12);
