#pragma once

class D_Canvas;
class Hero;

// Shows a hero in a cell: in its "HeroNewCanvas", or in the single pictures and labels that some layouts have instead.
void ShowHeroHead(D_Canvas& cell, Hero* hero);
