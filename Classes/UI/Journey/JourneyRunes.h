#pragma once

class D_Canvas;

// Shows the runes that a hero wears in the present battle, in a cell with "CanvasRune.Rune0" to 2.
// explains: a tap tells what a rune does
void ShowHeroRunes(D_Canvas& cell, int hero, bool explains = false);
void ExplainRune(int rune);  // at the level that the player has
