// The player's favourite runes, stored on this device. A mark belongs to all levels of a rune.
#pragma once
#include "engine/Std.h"

void LoadFavoriteRunes();  // call when a screen with runes opens
bool IsFavoriteRune(u16 rune);
bool ToggleFavoriteRune(u16 rune);  // false: there is no such rune
