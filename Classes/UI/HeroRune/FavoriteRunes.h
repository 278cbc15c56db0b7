// The runes that the player has marked, as this device keeps them. A mark belongs to all levels of a rune.
#pragma once
#include "engine/Std.h"

void LoadFavoriteRunes();  // when a screen that shows them opens
bool IsFavoriteRune(u16 rune);
bool ToggleFavoriteRune(u16 rune);  // false: there is no such rune
