#pragma once
#include "engine/Std.h"

void RequestMineCaveDig(u16 cell, u8 layer, bool any);  // any: whichever cell is left
void RequestMineCaveReward(u8 layer);
