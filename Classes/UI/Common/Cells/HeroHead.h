#pragma once

class D_Canvas;
class D_HeroNewCanvas;
class Hero;

// Shows a hero in a cell: in its "HeroNewCanvas", or in the single pictures and labels that some layouts have instead.
// Without a hero all of them are hidden. Returns the "HeroNewCanvas", which may be missing.
D_HeroNewCanvas* ShowHeroHead(D_Canvas& cell, Hero* hero);
