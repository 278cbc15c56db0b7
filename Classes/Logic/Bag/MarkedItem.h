#pragma once
#include "engine/Std.h"

// A screen that offers an item may add some ten thousands to its id, and finds its own offer by them. Some items have
// such ids of their own, but for those that the game's own screens mark.
u16 WithoutMark(int id);
