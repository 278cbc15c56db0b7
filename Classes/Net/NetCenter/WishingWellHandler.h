// The wishing well. ActivityHandler.h asks for its theme.
#pragma once
#include "engine/Std.h"

void RequestWishingWellWishing(u16 item, u16 kind);
void RequestWishingWellRewards();
