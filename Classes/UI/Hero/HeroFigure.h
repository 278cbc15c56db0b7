#pragma once
#include "engine/Std.h"

class D_Control;

// Shows a hero in a cell of a team, with his pet beside him. 0: no hero, or no pet.
void ShowHeroFigure(D_Control* holder, u16 hero, u16 pet);
