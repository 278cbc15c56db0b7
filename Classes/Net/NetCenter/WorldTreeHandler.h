// The world tree, which everybody waters.
#pragma once
#include "engine/Std.h"

void RequestWorldTreePour(u8 kind, u8 place, u8 count);
void RequestWorldTreeAchieveInfo();
void RequestWorldTreeBuy(u8 kind, u8 place, u16 goods, u8 count);
void RequestWorldTreeAchievementGain(u8 kind, u8 group, u8 level);
