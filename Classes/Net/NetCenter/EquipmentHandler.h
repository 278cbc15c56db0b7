#pragma once
#include "engine/Std.h"

// Equipment and what is drawn or made of it.

void RequestCreateEquipMent(int kind, bool single);  // otherwise ten at once
