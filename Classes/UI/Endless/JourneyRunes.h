#pragma once

class D_Canvas;

// The runes that a hero wears in the present battle, in a cell with "CanvasRune.Rune0" to 2. A tap tells what one does.
void ShowHeroRunes(D_Canvas& cell, int hero);
void ExplainRune(int rune);  // at the level that the user has
