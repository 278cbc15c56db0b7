#pragma once
#include "engine/Std.h"

void RequestAcTag(int type, int activity, u8 flag);
void RequestWishingWellTheme();
