#pragma once
#include "engine/Std.h"

// Dragon evolution.

void RequestEvolutionBuyGift(int gift);
