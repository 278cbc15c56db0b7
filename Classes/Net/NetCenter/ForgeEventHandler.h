// The event in which a weapon is forged.
#pragma once
#include "engine/Std.h"

void RequestAcForgeWeaponInfo(u8 operation, u8 paid);           // 0, 0: asks for it
void RequestAcForgeBuilding(u8 operation, u8 place, u8 value);  // 1: finishes it at once
